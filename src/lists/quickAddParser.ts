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

/** `signal` is aborted once the line has been added, so a later reply must change nothing. */
export type ParseLine = (text: string, signal: AbortSignal) => Promise<ParsedLine>;

/** The parser belongs to dictation, a higher layer, so the frame provides it. */
export const QuickAddParser = createContext<ParseLine>(async () => nothingParsed);
