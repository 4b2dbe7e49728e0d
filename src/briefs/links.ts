import { buildConfig } from "../state/buildConfig";
import { cleanText } from "../utils/replyFields";

type Text = string | null | undefined;

function parseWebUrl(text: Text): URL | null {
  const trimmed = cleanText(text);
  try {
    const url = new URL(trimmed.includes("://") ? trimmed : `https://${trimmed}`);
    // Behind "https://", "mailto:info@obchod.cz" would pass as a user name and a password.
    return /^https?:$/.test(url.protocol) && !url.username && !url.password ? url : null;
  } catch {
    return null;
  }
}

/** An absolute http or https URL, or null. */
export const normalizeWebUrl = (text: Text) => parseWebUrl(text)?.href ?? null;

export function websiteLink(text: Text): { href: string; host: string } | null {
  const url = parseWebUrl(text);
  return url && { href: url.href, host: url.hostname.replace(/^www\./, "") };
}

/** Of several numbers, the first is dialed. */
export function phoneHref(text: Text): string | null {
  const number = cleanText(text)
    .replace(/[,;].*/s, "")
    .replace(/[^\d+]/g, "");
  return number.replaceAll("+", "").length < 6 ? null : `tel:${number}`;
}

export function directionsHref(
  lat: number | null | undefined,
  lng: number | null | undefined,
  name: Text,
  native: boolean,
): string | null {
  if (!Number.isFinite(lat) || !Number.isFinite(lng)) return null;
  const point = `${lat},${lng}`;
  if (!native)
    return `${buildConfig.DIRECTIONS_PAGE}?api=1&destination=${encodeURIComponent(point)}`;
  // Unlike encodeURIComponent, this encodes the brackets that would end the label.
  const label = new URLSearchParams({ q: cleanText(name) || "Místo" }).toString().slice(2);
  return `geo:${point}?q=${point}(${label.replaceAll("+", "%20")})`;
}

/** Attributes of a link that leaves the app. */
export const externalLink = { target: "_blank", rel: "noopener noreferrer" } as const;

type Segment = { type: "text"; value: string } | { type: "link"; value: string; href: string };

const linkPattern = /\[([^\]\r\n]{1,200})\]\(([^)\s]+)\)|(?:https?:\/\/|www\.)[^\s<>"'`]+/gi;

/** Without the punctuation of the sentence around it. */
function trimUrlTail(match: string): string {
  let url = match.replace(/[.,;:!?]+$/, "");
  const count = (bracket: string) => url.split(bracket).length;
  while (url.endsWith(")") && count(")") > count("(")) url = url.slice(0, -1);
  return url;
}

/** A shop named like its own domain keeps its name as plain text. */
function acceptedLink(url: string, blocked: string): string | null {
  const link = websiteLink(url);
  if (!link) return null;
  const identity = blocked.toLowerCase();
  const repeatsPlaceIdentity = [url.toLowerCase(), link.host].some(
    (candidate) => candidate.length >= 4 && identity.includes(candidate),
  );
  return repeatsPlaceIdentity ? null : link.href;
}

/** Splits a text at its Markdown links and bare URLs, except those that `blocked` contains. */
export function linkifySegments(text: Text, blocked = ""): Segment[] {
  if (typeof text !== "string") return [];
  const segments: Segment[] = [];
  let position = 0;
  for (const { 0: match, 1: label, 2: target, index } of text.matchAll(linkPattern)) {
    const url = target ?? trimUrlTail(match);
    const href = acceptedLink(url, blocked);
    if (!href) continue;
    segments.push(
      { type: "text", value: text.slice(position, index) },
      { type: "link", value: label ?? url, href },
    );
    position = index + (target ? match : url).length;
  }
  segments.push({ type: "text", value: text.slice(position) });
  return segments.filter(({ value }) => value);
}
