import { beforeEach, expect, it, vi } from "vitest";

const page = document.documentElement;
const token = "a1B2c3D4e5F6g7H8";

beforeEach(() => {
  vi.resetModules();
  vi.unstubAllEnvs();
  localStorage.clear();
  sessionStorage.clear();
  page.className = "";
  delete page.dataset.theme;
  delete page.dataset.booted;
});

async function load(address: string, width = 390): Promise<void> {
  history.replaceState(null, "", address);
  vi.stubGlobal("matchMedia", () => ({ matches: width >= 768 }));
  await import("./pageScript");
}

it.each([
  ["nothing stored", null, "glass"],
  ["a stored theme", JSON.stringify({ theme: "dark", lists: [] }), "dark"],
  ["a text of the user that looks like one", JSON.stringify({ lists: ['"theme":"x"'] }), "glass"],
  ["a damaged text", '{"theme":"dark","lists":[', "glass"],
])("sets the theme for %s", async (_case, stored, theme) => {
  if (stored !== null) localStorage.setItem("kvelo_v1", stored);
  await load("/");
  expect(page.dataset.theme).toBe(theme);
});

it.each([
  ["/", 1024, null, "is-desktop ds-v2"],
  ["/", 767, null, ""],
  ["/", 1024, "0", "is-desktop"],
  ["/?v2=0", 1024, null, "is-desktop"],
  ["/?a=b&v2=1", 1024, "0", "is-desktop ds-v2"],
  ["/?v2=10", 1024, "0", "is-desktop"],
])(
  "marks the layout of %s at %i px with the choice %s",
  async (address, width, choice, classes) => {
    if (choice) localStorage.setItem("zelvio_desktop_v2", choice);
    await load(address, width);
    expect(page.className).toBe(classes);
    expect(page.dataset.theme).toBe(classes.includes("ds-v2") ? "light" : "glass");
    expect(localStorage.getItem("zelvio_desktop_v2")).toBe(choice);
  },
);

it("marks a repeated start in the same tab", async () => {
  await load("/");
  expect(page.dataset.booted).toBeUndefined();
  vi.resetModules();
  await load("/");
  expect(page.dataset.booted).toBe("1");
});

it("asks the configured identity server for its discovery document", async () => {
  vi.stubEnv("VITE_IDENTITY_PROXY", "https://identity.example");
  vi.stubGlobal("fetch", () => Promise.reject(new Error("offline")));
  await load("/");
  const { url, response } = window.__zelvioOidcDiscovery ?? {};
  expect(url).toBe("https://identity.example/.well-known/openid-configuration");
  expect(await response).toBeNull();
});

const android = "Mozilla/5.0 (Linux; Android 14) Chrome/130 Mobile";

it.each([
  ["an Android phone's browser", `/s/${token}/`, android, true],
  ["the way back from a phone without the app", `/s/${token}?web=1`, android, false],
  ["another app's web view", `/s/${token}`, `${android}; wv)`, false],
  ["an iPhone", `/s/${token}`, "Mozilla/5.0 (iPhone)", false],
  ["an address with more after the token", `/s/${token}/x`, android, false],
  ["a token that is too short", "/s/a1B2c3", android, false],
])("hands a shared list over to the app: %s", async (_case, address, agent, handedOver) => {
  vi.stubEnv("VITE_ANDROID_APP_ID", "example.app");
  vi.stubEnv("VITE_PUBLIC_WEB_ORIGIN", "https://web.example");
  vi.spyOn(navigator, "userAgent", "get").mockReturnValue(agent);
  const goTo = vi.fn();
  const { pathname, search, origin } = new URL(address, "https://web.example");
  vi.stubGlobal("location", {
    ...{ pathname, search, origin, hostname: "web.example", hash: "" },
    set href(next: string) {
      goTo(next);
    },
  });
  await import("./pageScript");
  vi.resetModules();
  await import("./pageScript");
  expect(goTo.mock.calls).toEqual(
    handedOver
      ? [
          [
            `intent://web.example/s/${token}#Intent;scheme=https;package=example.app;S.browser_fallback_url=https%3A%2F%2Fweb.example%2Fs%2F${token}%3Fweb%3D1;end`,
          ],
        ]
      : [],
  );
});
