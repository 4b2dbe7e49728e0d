import { z } from "zod";
import type { AppState } from "../src/state/types.ts";
import type { Database } from "./database.ts";
import type { Account } from "./records/accounts.ts";
import { Refusal } from "./refusal.ts";

/** What a test can change about the server's behaviour. Empty in every other server. */
export interface Switches {
  /** Guests of a share link may only look. */
  readOnlyGuests?: boolean;
  /** Each refresh token is good for one renewal, and its second use ends the session. */
  rotatesRefreshTokens?: boolean;
  /** The e-mail address that each token of a social network proves. */
  socialTokens?: Record<string, string>;
  /** What any real recording says, in place of the speech model that this server lacks. */
  heard?: string;
  /** The lines of any real photo or PDF, likewise. */
  seen?: string[];
  /** Moderation refuses every publication, with these reasons. */
  moderationRefusal?: { code: string; message?: string }[];
}

export interface Context<Caller = Account> {
  db: Database;
  caller: Caller;
  /** Whether the caller was named by a preview token, not signed in. */
  isPreview: boolean;
  /** The server's own origin, without a trailing slash. */
  origin: string;
  switches: Switches;
  /** Sends a hub event to all connections of a user, after the commit and with the caller as its source. */
  emit(userId: string, event: string, payload: object): void;
}

export type GuestContext = Context<Account | null>;

/** Synchronous, so each call is one transaction. Returns the reply, or nothing for a 204. */
export type Operation = (body: unknown, context: GuestContext) => unknown;

export interface Area {
  /** Its part of the path "/api/{name}/{operation}". Several files may add to one name. */
  name: string;
  operations: Record<string, Operation>;
  /** Adds sample records, after the sample accounts and `household` have been imported. */
  samples?(db: Database, household: AppState): void;
}

type Run<Shape extends z.ZodRawShape, Caller> = (
  body: z.output<z.ZodObject<Shape>>,
  context: Context<Caller>,
) => unknown;

/** An operation for signed-in users. A preview may call it when its name starts with "Get". */
export function operation<Shape extends z.ZodRawShape>(
  shape: Shape,
  run: Run<Shape, Account>,
): Operation {
  const schema = z.object(shape);
  return (body, { caller, ...context }) => {
    if (!caller) throw new Refusal(401, "Přihlas se znovu.");
    return run(schema.parse(body), { ...context, caller });
  };
}

/** An operation that needs no credentials, and ignores any that are sent. */
export function guestOperation<Shape extends z.ZodRawShape>(
  shape: Shape,
  run: Run<Shape, null>,
): Operation {
  const schema = z.object(shape);
  return (body, context) => run(schema.parse(body), { ...context, caller: null });
}
