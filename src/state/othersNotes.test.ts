/*
 * Checks how `keepOthersNotes` merges a typed note with one that was rewritten on the server since
 * it was read.
 */
import { expect, it } from "vitest";
import { keepOthersNotes } from "./othersNotes";

// Each row holds the case, the typed text, the text before, the stored text and the result. Where
// both added a line, "bio" and "v lahvi" stay from the stored text and only "1,5 %" is appended.
it.each([
  ["nobody else has written", "1,5 %", "bio", "bio", "1,5 %"],
  ["the server has trimmed it", "bio 1,5 %\n", "bio\n", "bio", "bio 1,5 %\n"],
  ["both have written", "1,5 %", "", "bez laktózy", "bez laktózy\n1,5 %"],
  ["both have added a line", "bio\n\n1,5 %", "bio", "bio\nv lahvi", "bio\nv lahvi\n1,5 %"],
  ["the typed text has arrived before", "1,5 %", "", "bio\n1,5 %", "bio\n1,5 %"],
  ["a line that both know was rewritten", "2 ks, 1,5 %", "2 ks", "2 ks\nbio", "bio\n2 ks, 1,5 %"],
  ["a line that both know was deleted", "bio", "bio\n2 ks", "bio\n2 ks\nv lahvi", "bio\nv lahvi"],
  ["the note was emptied", "", "bio", "bez laktózy", "bez laktózy"],
  ["somebody else has emptied it", "1,5 %", "bio", "", "1,5 %"],
])("keeps what others have written into a note when %s", (_case, typed, before, stored, notes) => {
  // The stored name differs to show that fields other than notes keep the change's value.
  const change = { name: "Mléko", notes: typed };
  const merged = keepOthersNotes(change, { notes: before }, { name: "Kefír", notes: stored });
  expect(merged).toEqual({ name: "Mléko", notes });
});
