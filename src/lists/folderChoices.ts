import type { Folder } from "../state/types";
import { escapeHtml } from "../utils/escapeHtml";

interface Filed {
  folderId?: string | null;
}

export const folderEmoji = ({ emoji }: Folder) => emoji || "📁";

/** Where a list or recipe can be filed. One whose folder is gone counts as being in none. */
export function folderChoices({ folderId }: Filed, folders: readonly Folder[]) {
  const current = folders.find(({ id }) => id === folderId)?.id ?? null;
  return [
    { id: null, label: "Bez složky" },
    ...folders.map((folder) => ({ id: folder.id, label: `${folderEmoji(folder)} ${folder.name}` })),
  ].map((choice) => ({ ...choice, isCurrent: choice.id === current }));
}

/** The same as buttons of a Framework7 dialog, which takes their text as HTML. */
export function folderButtons(
  record: Filed,
  folders: readonly Folder[],
  onChoose: (folderId: string | null) => void,
) {
  return folderChoices(record, folders).map(({ id, label, isCurrent }) => ({
    text: escapeHtml(isCurrent ? `✓ ${label}` : label),
    onClick: () => onChoose(id),
  }));
}
