import { formatDate, relativeTimeCs } from "../../utils/czechFormats";

const dayMs = 86_400_000;

/** "před 2 h · 26. 12. 2026"; after a week only the date. */
export function trashWhenText(deletedAt: string | number | null | undefined): string {
  const date = formatDate(deletedAt);
  const days = Math.round((Date.now() - new Date(deletedAt ?? "").getTime()) / dayMs);
  return !date || days >= 7 ? date : `${relativeTimeCs(deletedAt)} · ${date}`;
}
