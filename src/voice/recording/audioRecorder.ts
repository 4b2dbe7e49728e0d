import { requestMicrophone } from "../../native/microphone";
import { isNativeApp } from "../../native/platform";
import { blobToBase64 } from "../../utils/blobToBase64";
import { withDeadline } from "../../utils/deadline";
import { createLevelMeter, type LevelMeter } from "./levelMeter";

const recorderChunkMs = 1000;
const recorderLiveFallbackMs = 2000;
const recorderStopTimeoutMs = 5000;
const audioBitsPerSecond = 128_000;
const silentLevel = 0.002;
const quietLevel = 0.01;
const defaultMediaType = "audio/webm";

/** How long the steps of a start took, in ms. Sent to the server for diagnostics. */
interface RecorderStartup {
  permissionMs: number;
  getUserMediaMs: number | null;
  recorderMs: number | null;
  liveMs: number | null;
  liveBy: "signal" | "fallback" | null;
}

export interface AudioChunk {
  base64: string;
  mediaType: string;
  sequence: number;
  /** Repeated until a chunk has carried `liveMs`. */
  startup?: RecorderStartup;
}

export interface RecordingResult {
  /** The whole recording; null when it is empty or was streamed. */
  base64: string | null;
  mediaType: string;
  silent: boolean;
  quiet: boolean;
  /** Every chunk reached `onChunk` and was accepted. */
  streamed: boolean;
}

interface RecorderOptions {
  onLevel?: (level: number) => void;
  /** Turns streaming on. A rejection counts as a failed upload. */
  onChunk?: (chunk: AudioChunk) => Promise<void>;
  /** The microphone has begun to deliver sound. */
  onLive?: () => void;
  /** The recording has ended: by `stop`, or because the microphone was unplugged. */
  onEnded?: () => void;
}

export interface AudioRecorder {
  start(): Promise<void>;
  /** Also ends a start that still waits for the permission; the result is then empty. */
  stop(): Promise<RecordingResult>;
}

let micPermissionAsked = false;

export function createAudioRecorder(options: RecorderOptions = {}): AudioRecorder {
  /** Cleared by `stop`, so that a pending `start` sees that it was cancelled. */
  let current: { finish?: () => Promise<RecordingResult> } | undefined;

  return {
    async start() {
      const run: typeof current = {};
      current = run;
      const elapsed = stopwatch();
      let permissionMs = 0;
      if (isNativeApp() && !micPermissionAsked) {
        await requestMicrophone();
        micPermissionAsked = true;
        permissionMs = elapsed();
        if (current !== run) return;
      }
      const streamElapsed = stopwatch();
      const stream = await navigator.mediaDevices.getUserMedia({
        audio: {
          channelCount: 1,
          echoCancellation: false,
          noiseSuppression: false,
          autoGainControl: false,
        },
      });
      try {
        if (current !== run) return;
        const timings = { permissionMs, getUserMediaMs: streamElapsed() };
        run.finish = record(stream, options, timings, elapsed);
      } finally {
        if (!run.finish) endTracks(stream);
      }
    },

    async stop() {
      if (!current) throw new Error("Nahrávání nebylo spuštěno.");
      const { finish } = current;
      current = undefined;
      return finish ? finish() : nothingRecorded;
    },
  };
}

const nothingRecorded: RecordingResult = {
  base64: null,
  mediaType: defaultMediaType,
  silent: false,
  quiet: false,
  streamed: false,
};

/** Records the stream. Returns the function that ends the recording and releases the microphone. */
function record(
  stream: MediaStream,
  { onLevel = () => {}, onChunk, onLive, onEnded }: RecorderOptions,
  timings: Pick<RecorderStartup, "permissionMs" | "getUserMediaMs">,
  elapsed: () => number,
): () => Promise<RecordingResult> {
  const recorder = new MediaRecorder(stream, {
    mimeType: pickRecorderMimeType(),
    audioBitsPerSecond,
  });
  const startup: RecorderStartup = { ...timings, recorderMs: null, liveMs: null, liveBy: null };
  const parts: Blob[] = [];
  const uploads: Promise<boolean>[] = [];
  let mediaType = defaultMediaType;
  let liveTimeSent = false;

  async function sendChunk(part: Blob, sequence: number): Promise<boolean> {
    const chunk = { mediaType, sequence, startup: liveTimeSent ? undefined : { ...startup } };
    liveTimeSent = startup.liveMs !== null;
    try {
      await onChunk?.({ ...chunk, base64: await blobToBase64(part) });
      return true;
    } catch (error) {
      console.warn("[audioRecorder] odeslání úseku selhalo", error);
      return false;
    }
  }

  recorder.ondataavailable = ({ data }) => {
    if (!data.size) return;
    mediaType = (recorder.mimeType || data.type).split(";")[0] || mediaType;
    parts.push(data);
    if (onChunk) uploads.push(sendChunk(data, uploads.length));
  };
  // Listens from the start: an unplugged microphone stops the recorder by itself.
  const stopped = new Promise((resolve) => recorder.addEventListener("stop", resolve));
  stopped.then(onEnded);
  recorder.start(onChunk ? recorderChunkMs : undefined);
  startup.recorderMs = elapsed();

  function markLive(by: RecorderStartup["liveBy"]): void {
    if (startup.liveBy) return;
    startup.liveMs = elapsed();
    startup.liveBy = by;
    onLive?.();
  }
  const meter = createLevelMeter(stream, onLevel, () => markLive("signal"));
  const liveTimer = setTimeout(() => markLive("fallback"), recorderLiveFallbackMs);

  return async () => {
    const stopElapsed = stopwatch();
    try {
      // Stopping flushes the last partial second as a chunk.
      if (recorder.state !== "inactive") recorder.stop();
      await withDeadline(stopped, recorderStopTimeoutMs, "Nahrávku se nepodařilo dokončit.");
    } finally {
      clearTimeout(liveTimer);
      meter.stop();
      endTracks(stream);
    }
    // A slow upload must not cost the recording: it is still complete in memory.
    const timeLeftMs = recorderStopTimeoutMs - stopElapsed();
    const outcomes = await withDeadline(Promise.all(uploads), timeLeftMs, "upload").catch(() => []);
    const { silent, quiet } = loudness(meter);
    const streamed = outcomes.length > 0 && outcomes.every(Boolean) && !silent;
    const base64 = streamed || !parts.length ? null : await blobToBase64(new Blob(parts));
    return { base64, mediaType, silent, quiet, streamed };
  };
}

function loudness(meter: LevelMeter): { silent: boolean; quiet: boolean } {
  const peak = meter.peak() ?? quietLevel;
  return { silent: peak < silentLevel, quiet: peak >= silentLevel && peak < quietLevel };
}

function pickRecorderMimeType(): string {
  const types = ["audio/webm;codecs=opus", "audio/webm", "audio/mp4", "audio/ogg"];
  return types.find((type) => MediaRecorder.isTypeSupported(type)) ?? "";
}

function endTracks(stream: MediaStream): void {
  for (const track of stream.getTracks()) track.stop();
}

function stopwatch(): () => number {
  const start = performance.now();
  return () => Math.round(performance.now() - start);
}
