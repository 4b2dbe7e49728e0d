import { expect, it, vi } from "vitest";
import { type NetworkStatus, watchNetwork } from "./network";
import { isNativeApp } from "./platform";

vi.mock("./platform", () => ({ isNativeApp: vi.fn(() => false) }));
vi.mock("@capacitor/network", () => ({
  Network: {
    addListener: () => Promise.reject(new Error("no such plugin")),
  },
}));

const offline: NetworkStatus = { connected: false, connectionType: "none" };
const online: NetworkStatus = { connected: true, connectionType: "unknown" };

function goOnline(onLine: boolean): void {
  vi.spyOn(navigator, "onLine", "get").mockReturnValue(onLine);
  dispatchEvent(new Event(onLine ? "online" : "offline"));
}

it.each([
  ["in a browser", false],
  ["in a shell whose plugin fails", true],
])("follows the browser's online and offline events %s", async (_where, native) => {
  vi.mocked(isNativeApp).mockReturnValue(native);
  const warn = vi.spyOn(console, "warn").mockImplementation(() => {});
  const seen: NetworkStatus[] = [];
  const stop = watchNetwork((status) => seen.push(status));
  await vi.waitFor(() => expect(seen).toEqual([online]));
  goOnline(false);
  goOnline(true);
  stop();
  goOnline(false);
  expect(seen).toEqual([online, offline, online]);
  expect(warn).toHaveBeenCalledTimes(native ? 1 : 0);
});
