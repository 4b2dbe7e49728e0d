/*
 * Triggers a toast with an undo action and a celebration, each from a button, and shows in the
 * page whether undo was pressed. The 99 rows make the page scroll, and the input gives a test
 * something to type into.
 */
import { useSetAtom } from "jotai";
import { useState } from "react";
import { celebrationAtom } from "../../../../src/state/desktopRequests";
import { showToast } from "../../../../src/state/toast";
import { RigButton, RigPage } from "../../RigPage";

/** A long page that asks for messages and celebrations. */
export default function NotificationsPage() {
  const celebrate = useSetAtom(celebrationAtom);
  const [isBack, setBack] = useState(false);
  // Nothing is really removed. Pressing undo sets isBack, which stays true until the page is
  // mounted again.
  const remove = () =>
    showToast("Recept přesunut do Koše", {
      action: { label: "Vrátit zpět", onClick: () => setBack(true) },
    });
  return (
    <RigPage title="Notifikace">
      <input aria-label="Poznámka" />
      <RigButton onPress={remove}>Smazat</RigButton>
      {isBack && <p>Recept je zpátky</p>}
      <RigButton
        onPress={() =>
          celebrate({
            title: "Hotovo! Všechno nakoupeno",
            text: "Košík Velký nákup je kompletně odškrtaný.",
            at: Date.now(),
          })
        }
      >
        Oslavit
      </RigButton>
      <ol>
        {Array.from({ length: 99 }, (_, row) => (
          <li key={row}>Zpráva</li>
        ))}
      </ol>
    </RigPage>
  );
}
