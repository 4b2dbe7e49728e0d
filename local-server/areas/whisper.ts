import { z } from "zod";
import type { Database } from "../database.ts";
import { type Area, type Context, operation } from "../operation.ts";
import { Refusal } from "../refusal.ts";

interface Session {
  chunks: Map<number, Buffer>;
  touchedAt: number;
}

/** A device may go offline before it has used or released its session. */
const sessionLifeMs = 10 * 60_000;
/** The chunks of one second each that a session takes: two hours. */
const maxChunks = 7200;

/** Recordings stay in memory and never reach the database file. */
const sessionsByServer = new WeakMap<Database, Map<string, Session>>();

function sessionsOf({ db }: Context): Map<string, Session> {
  const sessions = sessionsByServer.get(db) ?? new Map<string, Session>();
  sessionsByServer.set(db, sessions);
  for (const [key, { touchedAt }] of sessions) {
    if (Date.now() - touchedAt > sessionLifeMs) sessions.delete(key);
  }
  return sessions;
}

const keyOf = ({ caller }: Context, sessionId: string) => `${caller.userId} ${sessionId}`;

/** The whole recording of one of the caller's sessions. With `keep` a second request may use it. */
export function sessionAudio(context: Context, sessionId: string, { keep = false } = {}): Buffer {
  const sessions = sessionsOf(context);
  const key = keyOf(context, sessionId);
  const chunks = [...(sessions.get(key)?.chunks ?? [])].sort(([a], [b]) => a - b);
  if (!keep) sessions.delete(key);
  if (!chunks.length || chunks.some(([sequence], place) => sequence !== place)) {
    throw new Refusal(400, "Nahrávka nedorazila celá.");
  }
  return Buffer.concat(chunks.map(([, bytes]) => bytes));
}

const sessionId = z.string().min(1).max(100);
const chunk = z.object({
  sessionId,
  sequence: z.int().min(0).lt(maxChunks),
  audioBase64: z.base64().max(2_000_000),
});

export const whisper: Area = {
  name: "whisper",
  operations: {
    UploadChunk: operation({ model: chunk }, ({ model }, context) => {
      const sessions = sessionsOf(context);
      const key = keyOf(context, model.sessionId);
      const chunks = sessions.get(key)?.chunks ?? new Map<number, Buffer>();
      chunks.set(model.sequence, Buffer.from(model.audioBase64, "base64"));
      sessions.set(key, { chunks, touchedAt: Date.now() });
    }),

    ReleaseSession: operation({ model: z.object({ sessionId }) }, ({ model }, context) => {
      sessionsOf(context).delete(keyOf(context, model.sessionId));
    }),
  },
};
