import { readRecipe } from "./recipeSentence.ts";
import { readShoppingSentence } from "./shoppingSentence.ts";

const priceAtEnd = /\s(\d+(?:[.,]\d+)?)\s?Kč$/;

/** The lines of a document: "Postup" makes it a recipe, prices a receipt, anything else a list. */
export function readDocument(lines: readonly string[]) {
  const [first = ""] = lines;
  if (lines.some((line) => /^postup\b/i.test(line))) {
    const hasTitle = !/^(postup|suroviny|recept)\b|^\d/i.test(first);
    const recipe = readRecipe(`${hasTitle ? "Recept na " : ""}${lines.join("\n")}`);
    return { documentType: "recipe", title: recipe.name, items: [], recipe };
  }

  const priced = lines.filter((line) => priceAtEnd.test(line) && !/^celkem\b/i.test(line));
  if (!priced.length) {
    return { documentType: "list", items: readShoppingSentence(lines.join("\n")).items };
  }
  const items = priced.flatMap((line) => {
    const price = Number(priceAtEnd.exec(line)?.[1]?.replace(",", "."));
    const [item] = readShoppingSentence(line.replace(priceAtEnd, "")).items;
    return item ? { ...item, price } : [];
  });
  return { documentType: "receipt", merchantName: priceAtEnd.test(first) ? "" : first, items };
}
