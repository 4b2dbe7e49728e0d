import { useAtom } from "jotai";
import { searchPaletteOpenAtom } from "../../../state/desktopRequests";
import { Modal } from "../../ds/Modal";
import { CommandMenu } from "./CommandMenu";

export function CommandPalette() {
  const [open, setOpen] = useAtom(searchPaletteOpenAtom);
  return (
    <Modal open={open} onClose={() => setOpen(false)} width={600}>
      <CommandMenu />
    </Modal>
  );
}
