/*
 * Checks the publishing rules as pure functions: which titles count, how moderation reasons are
 * worded and which photos go along. The photo tests use generated data URLs of exact length to
 * probe the limits from both sides. The last test covers the note shown when a published list is
 * removed.
 */
import { expect, it } from "vitest";
import { publishedRemovalNote } from "../../lists/publishedRemovalNote";
import { communityPhotoUploads, isMeaningfulListTitle, moderationProblems } from "./publishRules";

// The refused titles are too short, have no letter, or equal a placeholder once spaces, case and
// accents are ignored.
it.each([
  ["ab", false],
  ["12 34", false],
  [" seznam ", false],
  ["Můj košík", false],
  ["TEST", false],
  ["Brno", true],
  ["Nejlepší brněnské hospody", true],
])("the title %j is meaningful: %s", (title, expected) => {
  expect(isMeaningfulListTitle(title)).toBe(expected);
});

it("names the place of a problem once, and drops reasons without a text", () => {
  const reasons = [
    { code: "A", text: "Soukromé místo.", place: "Chata" },
    { code: "B", text: "Chata je soukromá.", place: "Chata" },
    { code: "C", text: "", place: "Chata" },
    { code: "D", text: "Reklama.", place: "" },
  ];
  expect(moderationProblems({ isApproved: false, reasons })).toEqual([
    "Soukromé místo. (Chata)",
    "Chata je soukromá.",
    "Reklama.",
  ]);
});

/**
 * padEnd counts the prefix, so the length is that of the whole data URL. The upper-case JPEG also
 * shows that the pattern ignores case.
 */
const image = (length: number) => "data:image/JPEG;base64,".padEnd(length, "A");
const sources = {
  small: image(100),
  large: image(700_000),
  huge: image(700_001),
  svg: "data:image/svg+xml;base64,AAAA",
};
const place = (serverId: number | null, photos: string[]) => {
  return { id: `i${serverId}`, name: "Místo", lat: 50, lng: 14, serverId, photos };
};
/**
 * Gives one string of photo ids per place that uploads anything; places without an accepted photo
 * are absent.
 */
const uploaded = (...items: Parameters<typeof communityPhotoUploads>[0]) =>
  communityPhotoUploads(items, sources).map(({ photos }) => photos.map(({ id }) => id).join());

// "lost" has no source at all. The second place lacks a server id and the third a latitude, and
// the fifth photo of the last exceeds the four per place.
it("uploads only acceptable photos of places that the server knows", () => {
  expect(
    uploaded(
      place(1, ["huge", "svg", "lost", "small"]),
      place(null, ["small"]),
      { ...place(3, ["small"]), lat: null },
      place(4, ["small", "small", "small", "small", "large"]),
    ),
  ).toEqual(["small", "small,small,small,small"]);
});

// Eight large photos take 5,600,000 of 8,000,000 characters. Three more leave 300,000, too little
// for a fourth large one but enough for the small.
it("skips a photo over the total limit, and still takes a smaller one", () => {
  const full = Array(4).fill("large");
  expect(uploaded(place(1, full), place(2, full), place(3, [...full, "small"])).at(-1)).toBe(
    "large,large,large,small",
  );
});

// A list shared by somebody else doesn't count as the user's own, so the first call words it for
// one list and the second for two.
it("words a removal by the number of own published lists", () => {
  const list = { id: "a", name: "Hospody", items: [], isPublished: true };
  expect(publishedRemovalNote(list, { ...list, sharedBy: "Petr" })).toMatch(/^ Košík je zveř/);
  expect(publishedRemovalNote(list, list)).toMatch(/^ Zveřejněné košíky \(2\)/);
});
