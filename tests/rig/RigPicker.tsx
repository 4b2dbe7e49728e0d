/*
 * Keeps the open state in the button's component and the height in the sheet's, so a sheet that is
 * closed and opened again starts small.
 */
import { useState } from "react";
import { useOverlayBackClose } from "../../src/shell/sheets/useOverlayBackClose";
import { useSheetDrag } from "../../src/shell/sheets/useSheetDrag";
import { RigButton } from "./RigPage";

/** A sheet without an address that opens in a page or in another sheet, and can be made taller. */
export function RigPicker({ name }: { name: string }) {
  const [open, setOpen] = useState(false);
  return (
    <>
      <RigButton onPress={() => setOpen(true)}>{name}</RigButton>
      {open && <PickerSheet name={name} onClose={() => setOpen(false)} />}
    </>
  );
}

function PickerSheet({ name, onClose }: { name: string; onClose: () => void }) {
  const [tall, setTall] = useState(false);
  // No enabled flag is needed here, because this component is mounted only while the sheet is
  // open.
  useOverlayBackClose(onClose);
  // Setting the state doesn't change `tall` in this closure, so onCollapse returns true if the
  // sheet was tall when it rendered, and false if it was already small.
  const { dragY, ref } = useSheetDrag(onClose, {
    onExpand: () => setTall(true),
    onCollapse: () => {
      setTall(false);
      return tall;
    },
  });
  return (
    <section
      ref={ref}
      aria-label={name}
      style={{
        position: "fixed",
        inset: "auto 0 0",
        zIndex: 1,
        height: tall ? 600 : 200,
        background: "var(--color-surface-sunken)",
        transform: `translateY(${Math.max(0, dragY)}px)`,
      }}
    >
      <h3>{tall ? "Všechny" : "Nejčastější"}</h3>
    </section>
  );
}
