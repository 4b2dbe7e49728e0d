import { capitalize } from "../../src/utils/capitalize.ts";
import { oneOf, stemsOf, wordsOf } from "./words.ts";

const isSeparator = oneOf(", . a taky také");
const isFiller = oneOf("přidej označ ještě prosím");

/** The places of a sentence, each with the first symbol whose name occurs in it. */
export function readPlaces(text: string, symbols: readonly { key: string; name: string }[]) {
  const parts: string[][] = [[]];
  for (const word of wordsOf(text.replace(/(?<!\p{L})na mapu(?!\p{L})/giu, ""))) {
    if (isSeparator(word)) parts.push([]);
    else if (!isFiller(word)) parts.at(-1)?.push(word);
  }
  return parts
    .filter((words) => words.length)
    .map((words) => {
      const query = words.join(" ");
      const stems = stemsOf(query);
      const symbol = symbols.find(({ name }) =>
        stemsOf(name).every((stem) => stems.includes(stem)),
      );
      return { name: capitalize(query), query, symbol: symbol?.key ?? null };
    });
}
