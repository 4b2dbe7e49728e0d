import { expect, it, vi } from "vitest";

const link = "https://zelvio.example/s/a1B2c3D4e5F6g7H8";
let launch: { url: string } | undefined;

vi.mock("@capacitor/app", () => ({ App: { getLaunchUrl: async () => launch } }));

async function linkAfterStart(url?: string): Promise<string | null> {
  launch = url === undefined ? undefined : { url };
  vi.resetModules();
  sessionStorage.clear();
  const { launchLink } = await import("./launchLink");
  await launchLink();
  return launchLink();
}

it("opens the link that launched the app once, until it is launched in another way", async () => {
  expect(await linkAfterStart(link)).toBe(link);
  expect(await linkAfterStart(link)).toBeNull();
  expect(await linkAfterStart()).toBeNull();
  expect(await linkAfterStart(link)).toBe(link);
});

it("opens the link also when localStorage is full", async () => {
  const setItem = () => {
    throw new DOMException("full", "QuotaExceededError");
  };
  vi.stubGlobal("localStorage", { getItem: () => null, setItem });
  expect(await linkAfterStart(link)).toBe(link);
});
