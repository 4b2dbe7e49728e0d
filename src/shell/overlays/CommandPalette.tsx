import { useAtom } from "jotai";
import { useEffect } from "react";
import { searchPaletteOpenAtom } from "../../state/desktopRequests";
import { Modal } from "../ds/Modal";
import { isSearchShortcut } from "../useSearchShortcut";
import { CommandMenu } from "./CommandMenu";

/** Ctrl or Cmd with K opens and closes it wherever the cursor is. */
export function CommandPalette() {
  const [open, setOpen] = useAtom(searchPaletteOpenAtom);
  useEffect(() => {
    const onKey = (event: KeyboardEvent) => {
      if (!isSearchShortcut(event)) return;
      event.preventDefault();
      if (!event.repeat) setOpen((isOpen) => !isOpen);
    };
    addEventListener("keydown", onKey);
    return () => removeEventListener("keydown", onKey);
  }, [setOpen]);

  return (
    <Modal open={open} onClose={() => setOpen(false)} width={600}>
      <CommandMenu />
    </Modal>
  );
}
