import { capitalize } from "../../src/utils/capitalize.ts";
import { foldSearchText } from "../../src/utils/foldSearchText.ts";
import { oneOf, stemsOf, wordsOf } from "./words.ts";

/** By the first verb; the first row that fits counts. */
const intents: [intent: string, pattern: RegExp][] = [
  ["createRecipe", /^zaloz (novy )?recept/],
  ["createList", /^zaloz\b/],
  ["openList", /^otevri\b/],
  ["renameList", /^prejmenuj\b/],
  ["deleteList", /^smaz\b/],
  ["archiveList", /^uloz\b.*\bdo historie\b/],
  ["unshareWithFamily", /^zrus sdileni\b/],
  ["shareWithFamily", /^(na)?sdilej\b/],
];

const isListWord = oneOf("seznam seznamu košík košíku");
const isCurrent = oneOf("tenhle tento tohle tohoto aktuální");
const isLast = oneOf("poslední posledního");
const isFiller = oneOf(", . nový sdílení prosím");

/** A spoken command on the user's lists. Anything else is a list of items: "fillCart". */
export function readCommand(text: string, listNames: readonly string[]) {
  const intent = intents.find(([, verb]) => verb.test(foldSearchText(text.trim())))?.[0];
  const words = wordsOf(text.replace(/do historie|s rodinou/gi, "")).slice(1);
  const newNameAt = intent === "renameList" ? words.lastIndexOf("na") : -1;
  const subject = newNameAt < 0 ? words : words.slice(0, newNameAt);
  const nameOf = (said: string[]) =>
    said
      .filter((word) => ![isListWord, isCurrent, isLast, isFiller].some((is) => is(word)))
      .join(" ");

  const said = nameOf(subject);
  const known = listNames.find((name) => stemsOf(name).join() === stemsOf(said).join());
  // "Smaž mléko" is about an item.
  const isAboutItem = intent === "deleteList" && said && !known && !subject.some(isListWord);
  if (!intent || isAboutItem) return { intent: "fillCart" };
  if (intent === "createList") return { intent, newName: capitalize(said) };
  return {
    intent,
    listRef: said ? "named" : subject.some(isLast) ? "last" : "current",
    listName: known ?? said,
    newName: newNameAt < 0 ? "" : capitalize(nameOf(words.slice(newNameAt + 1))),
  };
}
