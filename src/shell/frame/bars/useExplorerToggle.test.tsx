import { Provider } from "jotai";
import { act } from "react";
import { createRoot } from "react-dom/client";
import { beforeEach, expect, it, vi } from "vitest";
import { appStateAtom, appStore, currentState } from "../../../state/appState";
import { defaultAppState } from "../../../state/defaultAppState";
import { explorerAtom, explorerSource } from "../../../state/explorer";
import { toastAtom } from "../../../state/toast";
import { askToConfirm } from "../../askToConfirm";
import { useExplorerToggle } from "./useExplorerToggle";

vi.mock("../../askToConfirm", () => ({ askToConfirm: vi.fn() }));

const getCurrentPosition = vi.fn<Geolocation["getCurrentPosition"]>();
let toggle: () => Promise<void>;

function Explorer() {
  toggle = useExplorerToggle().toggle;
  return null;
}

beforeEach(() => {
  vi.stubGlobal("navigator", { geolocation: { getCurrentPosition } });
  appStore.set(appStateAtom, defaultAppState);
  appStore.set(explorerAtom, null);
  const root = createRoot(document.createElement("div"));
  act(() =>
    root.render(
      <Provider store={appStore}>
        <Explorer />
      </Provider>,
    ),
  );
});

const press = () => act(() => toggle());
const explorerLists = () => currentState().lists.filter(({ source }) => source === explorerSource);
const toast = () => appStore.get(toastAtom)?.text;

it("creates a list on start, and asks for confirmation before a second one", async () => {
  getCurrentPosition.mockImplementation((onFix) =>
    onFix({ coords: { latitude: 49.59, longitude: 17.26 } } as GeolocationPosition),
  );
  await press();
  const [list] = explorerLists();
  expect(currentState().activeListId).toBe(list?.id);
  expect(appStore.get(explorerAtom)?.listId).toBe(list?.id);
  expect(toast()).toBe("Objevitel zapnut — nech zapnutou polohu");

  await press();
  expect([appStore.get(explorerAtom), toast()]).toEqual([null, "Objevitel vypnut"]);

  vi.mocked(askToConfirm).mockResolvedValueOnce(false);
  await press();
  expect(vi.mocked(askToConfirm).mock.lastCall?.[0].text).toContain(`„${list?.name}"`);
  expect([appStore.get(explorerAtom), explorerLists().length]).toEqual([null, 1]);
});

it("creates no list when the location permission is denied", async () => {
  const denied = { code: 1 } as GeolocationPositionError;
  getCurrentPosition.mockImplementation((_onFix, onError) => onError?.(denied));
  await press();
  expect(toast()).toBe("Objevitel potřebuje povolenou polohu — povol ji v nastavení prohlížeče");
  expect([appStore.get(explorerAtom), explorerLists()]).toEqual([null, []]);
});
