const levelTickMs = 70;
const levelGain = 20;
const levelDecay = 0.72;
const fftSize = 512;

export interface LevelMeter {
  stop(): void;
  /** The highest RMS so far; null if nothing was measured, as in a suspended audio context. */
  peak(): number | null;
}

/** Measures the microphone. `onLevel` gets a value from 0 to 1 that rises at once and falls softly. */
export function createLevelMeter(
  stream: MediaStream,
  onLevel: (level: number) => void,
  onFirstSignal: () => void,
): LevelMeter {
  if (typeof AudioContext === "undefined") return { stop() {}, peak: () => null };
  const context = new AudioContext();
  context.resume().catch(() => {});
  const analyser = context.createAnalyser();
  analyser.fftSize = fftSize;
  context.createMediaStreamSource(stream).connect(analyser);

  const samples = new Float32Array(fftSize);
  let peak: number | null = null;
  let level = 0;
  const timer = setInterval(() => {
    if (context.state !== "running") return;
    analyser.getFloatTimeDomainData(samples);
    const rms = Math.sqrt(samples.reduce((sum, sample) => sum + sample * sample, 0) / fftSize);
    if (rms > 0 && !peak) onFirstSignal();
    peak = Math.max(peak ?? 0, rms);
    level = Math.max(Math.min(1, rms * levelGain), level * levelDecay);
    onLevel(level);
  }, levelTickMs);

  return {
    stop() {
      clearInterval(timer);
      context.close().catch(() => {});
    },
    peak: () => peak,
  };
}
