import { Provider } from "jotai";
import { MotionGlobalConfig } from "motion/react";
import { act } from "react";
import { createRoot } from "react-dom/client";
import { expect, it, onTestFinished } from "vitest";
import { appStateAtom, appStore, currentState } from "../../state/appState";
import { defaultAppState } from "../../state/defaultAppState";
import { toastAtom } from "../../state/toast";
import PlaceDialog from "./PlaceDialog";
import { placeDialogAtom } from "./placeDialogAtom";

MotionGlobalConfig.skipAnimations = true;

it.each([
  [null, "Místo přesunuto do Koše", 1],
  ["Petr", "Místo smazáno", 0],
])("deletes a place shared by %s and brings it back", (sharedBy, text, trashed) => {
  const place = { id: "m", serverId: 1, name: "Albert", sharedBy };
  appStore.set(appStateAtom, { ...defaultAppState, mapPlaces: [place] });
  appStore.set(placeDialogAtom, { placeId: "m", confirm: true });
  const root = createRoot(document.createElement("div"));
  onTestFinished(() => act(() => root.unmount()));
  act(() =>
    root.render(
      <Provider store={appStore}>
        <PlaceDialog />
      </Provider>,
    ),
  );

  const buttons = [...document.querySelectorAll("button")];
  act(() => buttons.find(({ textContent }) => textContent === "Ano, smazat")?.click());
  expect(currentState().mapPlaces).toEqual([]);
  expect(currentState().mapPlaceTrash).toHaveLength(trashed);
  expect(appStore.get(toastAtom)?.text).toBe(text);

  act(() => appStore.get(toastAtom)?.action?.onClick());
  expect(currentState()).toMatchObject({ mapPlaces: [place], mapPlaceTrash: [] });
  expect(appStore.get(toastAtom)?.text).toBe("Místo obnoveno");
});
