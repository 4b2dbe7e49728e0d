import { beforeEach, expect, it, vi } from "vitest";
import { askAppUpdate } from "../../native/appUpdate";
import { DeadlineError } from "../../utils/deadline";
import { detectUpdateChannel, waitForUpdateChannel } from "./updateChannel";

vi.mock("../../native/platform", () => ({ isNativeAndroid: () => true, isNativeApp: () => true }));
vi.mock("../../native/appUpdate", () => ({
  appUpdateCan: () => false,
  askAppUpdate: vi.fn(),
}));

beforeEach(() => {
  vi.spyOn(console, "info").mockImplementation(() => {});
  vi.useFakeTimers();
  return () => vi.useRealTimers();
});

const tooLate = () => Promise.reject(new DeadlineError("isEnabled timeout 3000ms"));

it.each([
  ["play", { channel: "play" }],
  ["play", { enabled: false }],
  ["sideload", { channel: "sideload", enabled: true }],
])("detects the %s channel when the plugin replies %j", async (channel, reply) => {
  vi.mocked(askAppUpdate).mockResolvedValue(reply);
  expect(await detectUpdateChannel()).toBe(channel);
});

it.each([
  ["asks a slow plugin again", 4, "play", 5],
  ["gives up on a silent one", 5, "sideload", 5],
])("%s", async (_what, silentTimes, channel, asked) => {
  vi.mocked(askAppUpdate).mockReset().mockResolvedValue({ channel: "play" });
  for (let time = 0; time < silentTimes; time += 1) {
    vi.mocked(askAppUpdate).mockImplementationOnce(tooLate);
  }
  const found = waitForUpdateChannel();
  await vi.runAllTimersAsync();
  expect(await found).toBe(channel);
  expect(askAppUpdate).toHaveBeenCalledTimes(asked);
});

it("doesn't retry when the plugin fails", async () => {
  vi.mocked(askAppUpdate).mockReset().mockRejectedValue(new Error("broken"));
  const found = waitForUpdateChannel();
  await vi.runAllTimersAsync();
  expect(await found).toBe("sideload");
  expect(askAppUpdate).toHaveBeenCalledTimes(1);
});
