import { Provider } from "jotai";
import { act, type ComponentProps } from "react";
import { createRoot } from "react-dom/client";
import { afterEach, beforeEach, expect, it, vi } from "vitest";
import { startWith } from "../lists/testLists";
import { appStore } from "../state/appState";
import { api } from "../sync/api";
import { PlaceBriefPanel } from "./PlaceBriefPanel";

const container = document.createElement("div");
const root = createRoot(container);
let requests: { flag: string; answer: (reply: unknown) => void }[];

const show = (props: Partial<ComponentProps<typeof PlaceBriefPanel>>) =>
  act(async () =>
    root.render(
      <Provider store={appStore}>
        <PlaceBriefPanel place={{ name: "Kavárna", lat: 50, lng: 14 }} {...props} />
      </Provider>,
    ),
  );
const answer = (reply: unknown) => act(async () => requests.at(-1)?.answer(reply));
const press = () => act(async () => container.querySelector("button")?.click());
const wait = (ms: number) => act(() => vi.advanceTimersByTimeAsync(ms));
const sent = () => requests.map(({ flag }) => flag);

beforeEach(() => {
  vi.useFakeTimers();
  startWith([], { auth: { mode: "logged", user: { sub: "u1" } } });
  requests = [];
  vi.spyOn(api, "post").mockImplementation((_, body) => {
    const flag = /"(\w+)":true/.exec(JSON.stringify(body))?.[1] ?? "plain";
    return new Promise((answer) => requests.push({ flag, answer }));
  });
});
afterEach(async () => {
  await act(async () => root.render(null));
  vi.useRealTimers();
});

it("asks for the hours again when their request was abandoned", async () => {
  const props = { staged: true, autoHours: true };
  await show(props);
  await answer({});
  await show({ ...props, paused: true });
  await show(props);
  await answer({ brief: { hours: "nonstop" } });
  expect(sent().filter((flag) => flag === "hoursOnly")).toHaveLength(2);
  expect(container.textContent).toMatch(/Otevřeno nonstop.*Analyzovat místo/);
});

it("forces only the request of the press, and keeps the brief while the next is prepared", async () => {
  await show({ demand: true });
  await answer({ brief: { summary: "Starý" } });
  await press();
  await show({ demand: true, paused: true });
  await show({ demand: true });
  await answer({ brief: null, pending: true });
  expect(container.textContent).toContain("Starý");
  await wait(4000);
  await answer({ pending: true });
  await wait(5599);
  expect(sent()).toEqual(["cacheOnly", "force", "plain", "cacheOnly"]);
  await wait(1);
  await answer({ brief: { summary: "Čerstvý" } });
  expect(container.textContent).toContain("Čerstvý");
});

it("reports an analysis that takes too long, and starts clean at the next place", async () => {
  await show({ demand: true });
  await answer({});
  await press();
  await wait(70_000);
  expect(container.textContent).toBe("Nepodařilo se spojit se serverem.Zkusit znovu");
  await show({ demand: true, place: { name: "Jinde", lat: 49, lng: 17 } });
  await answer({});
  expect(sent()).toEqual(["cacheOnly", "plain", "cacheOnly"]);
  expect(container.textContent).toBe("Analyzovat pomocí AI");
});
