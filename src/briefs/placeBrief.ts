import type { BriefPlace, BriefReply, PlaceBrief } from "../sync/calls/googlePlaces";
import { isPoint } from "../utils/geo";
import { pluralCs } from "../utils/pluralCs";
import { cleanText } from "../utils/replyFields";

/** Places of one name within about ten meters share a brief. Null without coordinates. */
export function placeBriefKey(place: BriefPlace | null | undefined): string | null {
  if (!isPoint(place)) return null;
  return `${place.lat.toFixed(4)},${place.lng.toFixed(4)}|${cleanText(place.name).toLowerCase()}`;
}

/** Hours and contacts alone are not an analysis. */
export function hasBriefContent(brief: PlaceBrief | null | undefined): boolean {
  if (!brief) return false;
  const { summary, analysis, whatToExpect, tips, pages, photos } = brief;
  return [summary, analysis, whatToExpect, tips, pages, photos].some(({ length }) => length > 0);
}

export function briefSummaryText(brief: PlaceBrief | null | undefined): string {
  return brief?.summary || (brief?.pages.find(({ extract }) => extract)?.extract ?? "");
}

/** The analysis, unless it only repeats the summary. */
export function briefAnalysisText({ analysis, summary }: PlaceBrief): string {
  const collapsed = (text: string) => text.replace(/\s+/g, " ");
  return collapsed(analysis) === collapsed(summary) ? "" : analysis;
}

export function placeIdentityText(place: BriefPlace & { addr?: string | null }): string {
  return [place.name, place.address, place.addr].filter(cleanText).join("\n");
}

const refreshAfterMs = 7 * 24 * 3_600_000;

/** Whether the weekly renewal of a brief is due, and from when. */
export function briefRefreshOffer(
  { brief, pending, refreshAvailableAt }: Partial<BriefReply>,
  now = Date.now(),
): { offer: boolean; availableAt: number | null } {
  if (pending) return { offer: false, availableAt: null };
  const availableAt = [
    Date.parse(refreshAvailableAt ?? ""),
    Date.parse(brief?.cachedAt ?? "") + refreshAfterMs,
  ].find(Number.isFinite);
  if (availableAt === undefined) return { offer: true, availableAt: null };
  return { offer: now >= availableAt, availableAt };
}

/** "právě teď", "před 3 dny"; empty for a time that can't be read. */
export function formatBriefAge(time: string, now = Date.now()): string {
  const seconds = Math.round((now - Date.parse(time)) / 1000);
  if (Number.isNaN(seconds)) return "";
  if (seconds < 60) return "právě teď";
  const ago = (count: number, one: string, more: string) =>
    `před ${count} ${pluralCs(count, one, more, more)}`;
  const minutes = Math.round(seconds / 60);
  if (minutes < 60) return ago(minutes, "minutou", "minutami");
  const hours = Math.round(minutes / 60);
  if (hours < 24) return ago(hours, "hodinou", "hodinami");
  return ago(Math.round(hours / 24), "dnem", "dny");
}
