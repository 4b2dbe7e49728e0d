/*
 * Holds the rules of publishing a list as pure functions without access to state or network.
 * publishChecklist turns facts about the list and user into rows for display, using
 * isMeaningfulListTitle for the name. After the server has judged a publication,
 * moderationProblems turns its reasons into sentences. communityPhotoUploads picks the photos to
 * send, within limits for one photo, one place and the whole publication.
 */
import { formatPlaceCount } from "../../map/vicinity";
import { normalizePhotoRefs } from "../../state/photoRefs";
import type { ListItem } from "../../state/types";
import type { ModerationResult, PhotoUpload } from "../../sync/calls/community";
import { foldSearchText } from "../../utils/foldSearchText";
import { isPoint } from "../../utils/geo";
import { photoLimits, publicPhotoPattern } from "./photoLimits";

const minCommunityPlaces = 3;

/**
 * Entries must be written in folded form, without accents or capitals, as they are compared with a
 * folded title.
 */
const placeholderListTitles =
  "seznam,novy seznam,new list,list,muj kosik,test,asdf,aaa,bbb,xxx".split(",");

export function isMeaningfulListTitle(name: string): boolean {
  const title = name.trim();
  // The length is taken after trimming, and at least one Latin letter is required, accented or
  // not.
  if (title.length < 3 || !/[A-Za-z\u00c0-\u017e]/.test(title)) return false;
  // Compares the whole title, so "Seznam" is refused but "Seznam hospod" passes.
  return !placeholderListTitles.includes(foldSearchText(title));
}

export type PublishFix = "login" | "trash" | "profile" | "edit";

export interface PublishRequirement {
  id: string;
  label: string;
  ok: boolean;
  /**
   * Rows that are met usually carry no hint and no fix; the places row keeps its hint, to show the
   * count.
   */
  hint?: string;
  fix?: PublishFix;
}

interface PublishFacts {
  isLogged: boolean;
  isServerList: boolean;
  isInTrash: boolean;
  /** Null while the server hasn't told. */
  hasUserName: boolean | null;
  placeCount: number;
  listName: string;
}

export function publishChecklist(facts: PublishFacts): PublishRequirement[] {
  // Drops the hint and the fix of a met row, so it offers nothing to tap.
  const row = (id: string, label: string, ok: boolean, hint: string, fix?: PublishFix) =>
    ok ? { id, label, ok } : { id, label, ok, hint, fix };
  const places = formatPlaceCount(facts.placeCount);
  // This row is built by hand because it has a hint in both states: with 2 places it asks for
  // more, with 3 it gives the count.
  const hasPlaces = facts.placeCount >= minCommunityPlaces;
  return [
    row("login", "Jsi přihlášený", facts.isLogged, "Publikovat jde jen po přihlášení.", "login"),
    row(
      "server",
      "Košík je uložený na serveru",
      facts.isServerList,
      "Tenhle košík je jen v telefonu — publikovat jde uložený košík.",
    ),
    row("trash", "Košík není v koši", !facts.isInTrash, "Nejdřív košík obnov z koše.", "trash"),
    row(
      "userName",
      "Máš uživatelské jméno",
      facts.hasUserName !== false,
      "Pod ním se košík v katalogu ukáže.",
      "profile",
    ),
    {
      id: "places",
      label: `Aspoň ${minCommunityPlaces} místa na mapě`,
      ok: hasPlaces,
      hint: hasPlaces ? places : `Teď ${places}. Přidej k položkám místo na mapě.`,
    },
    row(
      "title",
      "Výstižný název košíku",
      isMeaningfulListTitle(facts.listName),
      "Třeba „Nejlepší brněnské hospody“ — ne „Nový seznam“ ani „test“.",
      "edit",
    ),
  ];
}

/**
 * Adds the place in brackets unless the text already mentions it, so "Chata je soukromá." stays as
 * it is.
 */
export function moderationProblems({ reasons }: ModerationResult): string[] {
  return reasons
    .filter(({ text }) => text)
    .map(({ text, place }) => (text.includes(place) ? text : `${text} (${place})`));
}

/**
 * Goes by the code, so it also recognizes a reason without a text, which moderationProblems leaves
 * out.
 */
export const isModerationUnavailable = ({ reasons }: ModerationResult) =>
  reasons.some(({ code }) => code === "MODERATION_UNAVAILABLE");

/** The photos of the places, as far as the limits allow. One that doesn't fit is skipped. */
export function communityPhotoUploads(
  items: readonly ListItem[],
  srcById: Readonly<Record<string, string>>,
): PhotoUpload[] {
  // Shared by all places in list order, so earlier ones have the first claim on the total.
  let room = photoLimits.totalLength;
  return items.filter(isPoint).flatMap((item) => {
    const itemId = Number(item.serverId);
    // Number(null) is 0, so an item the server doesn't know yet is dropped here along with
    // malformed ids.
    if (!Number.isInteger(itemId) || itemId <= 0) return [];
    const photos: PhotoUpload["photos"] = [];
    for (const { id, name, desc } of normalizePhotoRefs(item.photos)) {
      // A photo without a source passes the length check but fails the pattern, which requires a
      // data URL.
      const dataUrl = srcById[id] ?? "";
      const fits = dataUrl.length <= Math.min(room, photoLimits.photoLength);
      if (photos.length >= photoLimits.perItem || !fits || !publicPhotoPattern.test(dataUrl)) {
        // Goes on instead of stopping, since a later, smaller photo may still fit the remaining
        // room.
        continue;
      }
      // Charged for accepted photos alone; a skipped one uses up nothing.
      room -= dataUrl.length;
      photos.push({
        id,
        name: name.trim().slice(0, photoLimits.nameLength),
        desc: desc.trim().slice(0, photoLimits.descLength),
        dataUrl,
      });
    }
    return photos.length ? { itemId, photos } : [];
  });
}
