import { expect, it, vi } from "vitest";
import { startRecognition } from "./recognition";

let recognizer: FakeRecognizer;

class FakeRecognizer {
  onresult = (_: object) => {};
  onerror = (_: object) => {};
  onend = () => {};
  start() {
    recognizer = this;
  }
  stop() {
    this.onend();
  }
  say(transcript: string) {
    this.onresult({ results: [[{ transcript }]] });
  }
}

it.each([
  { cause: "a pause for thought", errors: ["no-speech", "aborted", "no-speech"], ends: false },
  { cause: "a short loss of the connection", errors: ["network"], ends: false },
  { cause: "a lost connection", errors: ["network", "network"], ends: true },
  { cause: "a refused microphone", errors: ["not-allowed"], ends: true },
])("$cause ends a dictation in a browser: $ends", async ({ errors, ends }) => {
  vi.useFakeTimers();
  vi.stubGlobal("SpeechRecognition", FakeRecognizer);
  const onError = vi.fn();
  const recognition = startRecognition({ lang: "cs-CZ", onResult() {}, onError });
  recognizer.say("máslo");
  for (const error of errors) {
    recognizer.onerror({ error });
    recognizer.onend();
    await vi.advanceTimersByTimeAsync(1000);
  }
  expect(onError).toHaveBeenCalledTimes(ends ? 1 : 0);
  recognizer.say("mléko");
  const stopped = recognition.stop();
  await vi.runAllTimersAsync();
  expect(await stopped).toMatchObject({ transcript: "máslo mléko" });
  vi.useRealTimers();
});

it("a refused microphone is reported at once, also without an end event", async () => {
  vi.useFakeTimers();
  vi.stubGlobal("SpeechRecognition", FakeRecognizer);
  const recognition = startRecognition({ lang: "cs-CZ", onResult() {}, onError() {} });
  recognizer.stop = () => {};
  recognizer.onerror({ error: "not-allowed" });
  const onStopped = vi.fn();
  recognition.stop().then(onStopped);
  await vi.advanceTimersByTimeAsync(0);
  expect(onStopped).toHaveBeenCalled();
  vi.useRealTimers();
});
