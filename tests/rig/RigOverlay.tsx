import { type ReactNode, useState } from "react";
import { useOverlayBackClose } from "../../src/shell/sheets/useOverlayBackClose";
import { RigButton } from "./RigPage";

interface RigOverlayProps {
  name: string;
  children?: (hide: () => void) => ReactNode;
}

/** A button and the overlay that it opens in the page, such as a picker or a card on the map. */
export function RigOverlay({ name, children }: RigOverlayProps) {
  const [open, setOpen] = useState(false);
  const hide = () => setOpen(false);
  useOverlayBackClose(hide, { enabled: open });
  return (
    <>
      <RigButton onPress={() => setOpen(true)}>{name}</RigButton>
      {open && (
        <section aria-label={name}>
          <RigButton onPress={hide}>Schovat</RigButton>
          {children?.(hide)}
        </section>
      )}
    </>
  );
}
