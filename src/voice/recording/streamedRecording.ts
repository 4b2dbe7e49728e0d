import { getAppBuildCode } from "../../native/installedVersion";
import type { DictationAudio } from "../../sync/calls/dictation";
import { releaseSession, uploadChunk } from "../../sync/calls/whisper";
import { newProgressId } from "../progress";
import { type AudioChunk, createAudioRecorder } from "./audioRecorder";

export type AudioIssue = "silent" | "quiet" | "failed";

export interface RecordedAudio {
  /** Null for a silent or failed recording. */
  audio: DictationAudio | null;
  audioIssue: AudioIssue | null;
}

export interface StreamedRecording {
  /** Rejects when the microphone is unavailable; nothing was uploaded then. */
  started: Promise<void>;
  finish(): Promise<RecordedAudio>;
  discard(): Promise<void>;
}

/** Records into a transcription session of the server, which gets the audio while the user speaks. */
export function startStreamedRecording(callbacks: {
  onLevel: (level: number) => void;
  onLive: () => void;
  onEnded: () => void;
}): StreamedRecording {
  const sessionId = newProgressId();
  let isSessionOpen = false;

  async function onChunk({ base64, startup, ...chunk }: AudioChunk): Promise<void> {
    isSessionOpen = true;
    await uploadChunk({
      ...chunk,
      sessionId,
      audioBase64: base64,
      startup: startup && { ...startup, appBuild: await getAppBuildCode() },
    });
  }

  function release(): void {
    if (isSessionOpen) releaseSession(sessionId).catch(() => {});
  }

  const recorder = createAudioRecorder({ ...callbacks, onChunk });

  async function stop(): Promise<RecordedAudio> {
    try {
      const { base64, mediaType, silent, quiet, streamed } = await recorder.stop();
      if (silent) {
        console.warn("[useVoiceIntake] nahrávka je tichá, na server se neposílá");
        return { audio: null, audioIssue: "silent" };
      }
      const audio = { base64, mediaType, sessionId: streamed ? sessionId : null };
      return { audio: streamed || base64 ? audio : null, audioIssue: quiet ? "quiet" : null };
    } catch (error) {
      console.warn("[useVoiceIntake] nahrávku se nepodařilo dokončit", error);
      return { audio: null, audioIssue: "failed" };
    }
  }

  return {
    started: recorder.start(),
    async finish() {
      const recorded = await stop();
      if (!recorded.audio?.sessionId) release();
      return recorded;
    },
    async discard() {
      // After the uploads, or the last chunk would open the session again.
      await recorder.stop().catch(() => {});
      release();
    },
  };
}
