import { api } from "../api";

interface Chunk {
  sessionId: string;
  sequence: number;
  audioBase64: string;
  mediaType: string;
  /** Start-up timings of the recording, for the server's diagnostics. */
  startup?: object;
}

/** Adds a piece of a running recording to its transcription session, in any order. */
export async function uploadChunk(model: Chunk): Promise<void> {
  await api.post("/api/whisper/UploadChunk", { model });
}

/** Discards the uploaded audio of a session that no request is going to use. */
export async function releaseSession(sessionId: string): Promise<void> {
  await api.post("/api/whisper/ReleaseSession", { model: { sessionId } });
}
