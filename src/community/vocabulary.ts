import type { CommunityList, CommunityRating, CommunitySort } from "../sync/calls/community";

export const communitySortOptions: { value: CommunitySort; label: string }[] = [
  { value: "newest", label: "Nejnovější" },
  { value: "topRated", label: "Nejlépe hodnocené" },
  { value: "mostViewed", label: "Nejsledovanější" },
];

export const communityReportReasons = [
  { value: "OFFENSIVE", label: "Nevhodný nebo urážlivý obsah" },
  { value: "SPAM", label: "Reklama nebo spam" },
  { value: "PERSONAL_DATA", label: "Osobní údaje" },
  { value: "PRIVATE_PLACE", label: "Soukromé místo" },
  { value: "MISLEADING", label: "Zavádějící nebo falešné" },
  { value: "OTHER", label: "Jiný důvod" },
];

export const withdrawnListNotice =
  "Autor tenhle košík stáhl z Komunity. Ještě chvíli tu zůstane dohledatelný, ale ostatní si ho už můžou jen přečíst — hodnotit, uložit do oblíbených ani zkopírovat ho nejde.";

export const withdrawnMark = "Autor košík stáhl z Komunity";

/** Props of `EmptyState`. */
export const signedOutState = {
  emoji: "👥",
  title: "Komunita je po přihlášení",
  hint: "Přihlas se a uvidíš veřejné seznamy míst od ostatních",
};
export const loadingState = { emoji: "⏳", title: "Načítám", hint: "Chvilku to potrvá" };

export const viewCountText = (count: number) => `${count} shlédnutí`;

export const authorText = (list: CommunityList) => list.authorUserName || "Neznámý autor";

export const titleWithEmoji = (emoji: string, title: string) =>
  emoji ? `${emoji} ${title}` : title;

export function ratingSummaryText({ likeCount, dislikeCount }: CommunityRating): string {
  if (dislikeCount) return `${likeCount} 👍 · ${dislikeCount} 👎`;
  return likeCount ? `${likeCount} 👍` : "Bez hodnocení";
}

const notePreviewLength = 120;

export function placeNotePreview(note: string): string {
  // By code points, so that no emoji is cut in half.
  const characters = [...note.replace(/\s+/g, " ").trim()];
  const preview = characters.slice(0, notePreviewLength).join("");
  return characters.length > notePreviewLength ? `${preview.trimEnd()}…` : preview;
}

export const canRateCommunityList = (list: CommunityList) => !list.isMine && !list.isWithdrawn;
