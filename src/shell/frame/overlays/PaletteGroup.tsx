import { Command } from "cmdk";
import { useSetAtom } from "jotai";
import { CornerDownLeft } from "lucide-react";
import type { ReactNode } from "react";
import { searchPaletteOpenAtom } from "../../../state/desktopRequests";

/** Renders nothing without entries. */
export function PaletteGroup({ heading, children }: { heading: string; children: ReactNode[] }) {
  if (children.length === 0) return null;
  return (
    <Command.Group heading={<p className="ds-menu__label">{heading}</p>}>{children}</Command.Group>
  );
}

interface PaletteEntryProps {
  /** Distinguishes entries with the same name. */
  id: string;
  onChoose: () => void;
  testId?: string;
  children: ReactNode;
}

export function PaletteEntry({ id, onChoose, testId, children }: PaletteEntryProps) {
  const setOpen = useSetAtom(searchPaletteOpenAtom);
  const choose = () => {
    setOpen(false);
    onChoose();
  };
  return (
    <Command.Item value={id} className="ds-menu__item" data-testid={testId} onSelect={choose}>
      {children}
      <CornerDownLeft className="palette__enter" />
    </Command.Item>
  );
}
