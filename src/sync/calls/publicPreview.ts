import { api } from "../api";

interface PreviewSession {
  displayName?: string | null;
  email?: string | null;
}

/** Whose account the preview token opens. */
export async function getPreviewSession(): Promise<PreviewSession> {
  return (await api.post("/api/public-preview/GetPreviewSession", {})) ?? {};
}
