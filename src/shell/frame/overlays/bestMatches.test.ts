import { expect, it } from "vitest";
import { foldSearchText } from "../../../utils/foldSearchText";
import { bestMatches } from "./bestMatches";

const items: [name: string, list: string, done?: boolean][] = [
  ["Polotučné mléko", "Víkend"],
  ["Mléko", "Chata", true],
  ["Kondenzované mléko", "Chata"],
  ["MLÉKO", "Víkend"],
  ["Podmléko", "Víkend"],
  ["Chléb", "Víkend"],
];

it.each([
  ["mleko", "MLÉKO, Mléko, Polotučné mléko, Kondenzované mléko, Podmléko"],
  [" Mlé ", "MLÉKO, Mléko, Polotučné mléko, Kondenzované mléko, Podmléko"],
  ["mleko chata", "Kondenzované mléko, Mléko"],
  ["chl", "Chléb"],
  ["xyz", ""],
])("ranks the matches for %o", (query, names) => {
  const found = bestMatches(items, query, ([name, list, done]) => ({
    name: foldSearchText(name),
    owner: foldSearchText(list),
    done,
  }));
  expect(found.map(([name]) => name).join(", ")).toBe(names);
});
