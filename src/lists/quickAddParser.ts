import { createContext } from "react";
import type { Toast } from "../state/toast";
import type { NewItem } from "./rules/addItems";

/** The server's parse of a typed line. */
export interface ParsedLine {
  items: NewItem[];
  /** Shown once the items are on the list. */
  toast?: Pick<Toast, "text" | "action">;
}

export const nothingParsed: ParsedLine = { items: [] };

/** The parser belongs to dictation, a higher layer, so the frame provides it. */
export const QuickAddParser = createContext<(text: string) => Promise<ParsedLine>>(
  async () => nothingParsed,
);
