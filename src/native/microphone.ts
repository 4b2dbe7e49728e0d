import { registerPlugin } from "@capacitor/core";

/** The web view does the recording; this plugin only asks for the permission. */
const VoiceRecorder = registerPlugin<{
  requestAudioRecordingPermission(): Promise<{ value: boolean }>;
}>("VoiceRecorder");

export const micRefusedText = "Bez oprávnění k mikrofonu nelze nahrávat.";

/** Rejects when the user refuses. Phone only: a browser asks when the stream is requested. */
export async function requestMicrophone(): Promise<void> {
  const { value: granted } = await VoiceRecorder.requestAudioRecordingPermission();
  if (!granted) throw new Error(micRefusedText);
}
