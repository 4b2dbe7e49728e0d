import { cleanText, recordsOf } from "../utils/replyFields";
import type { HoursDay } from "./types";

const isWeekday = (dow: unknown): dow is number =>
  typeof dow === "number" && Number.isInteger(dow) && dow >= 0 && dow <= 6;

/** The valid entries of an untrusted list of weekday hours. */
export function normalizeHoursDays(list: unknown): HoursDay[] {
  return recordsOf(list)
    .flatMap(({ dow, text }) =>
      isWeekday(dow) && cleanText(text) ? [{ dow, text: cleanText(text).slice(0, 64) }] : [],
    )
    .slice(0, 7);
}
