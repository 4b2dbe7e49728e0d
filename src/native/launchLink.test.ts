import { beforeEach, expect, it, vi } from "vitest";

vi.mock("@capacitor/app", () => ({
  App: { getLaunchUrl: async () => ({ url: "https://zelvio.example/s/a1B2c3D4e5F6g7H8" }) },
}));

beforeEach(() => vi.resetModules());

async function linkOfThisPage(): Promise<string | null> {
  const { launchLink } = await import("./launchLink");
  await launchLink();
  return launchLink();
}

it("opens the link that launched the app once, not again after a reload", async () => {
  expect(await linkOfThisPage()).toBe("https://zelvio.example/s/a1B2c3D4e5F6g7H8");
  vi.resetModules();
  expect(await linkOfThisPage()).toBeNull();
});
