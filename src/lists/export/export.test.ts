import { describe, expect, it } from "vitest";
import { categoryMap } from "../../catalogue/categories";
import type { ListItem, Recipe, ShoppingList } from "../../state/types";
import { csvFileName, csvText } from "./csv";
import { listCsv, listPage, recipeCsv, recipePage } from "./exportTexts";

const categories = categoryMap([{ key: "pecivo", name: "Pečivo & dorty" }], []);

const items: ListItem[] = [
  { id: "vejce", name: "Vejce", qty: "10 ks", price: 0, sortOrder: 2, checked: true },
  { id: "mouka", name: 'Mouka "hladká"', parentId: "dort", qty: "1,5 kg", price: 24.5 },
  { id: "dort", name: "Dort", category: "pecivo", notes: "Pro Toníka\nbez ořechů", sortOrder: 1 },
  { id: "zdobení", name: "=HYPERLINK(1)", parentId: "mouka", category: "neznámá" },
  { id: "pryč", name: "Pryč", removedAt: 1 },
  { id: "sirotek", name: "Sirotek", parentId: "pryč" },
  { id: "svíčky", name: "<b>Svíčky</b>", sortOrder: 1 },
];
const list: ShoppingList = { id: "l", name: "Oslava", shop: "Albert", items };

it.each([
  ["Týden ČR / grilování", "Tyden-CR-grilovani"],
  ["🎂🎉", "export"],
  ["a".repeat(50), "a".repeat(40)],
])("saves the list %s as %s", (name, slug) => {
  expect(csvFileName("kosik", name, "2026-12-26")).toBe(`kosik-${slug}-2026-12-26.csv`);
});

it.each([
  ["mléko, máslo", '"mléko, máslo"'],
  ['12" pánev', '"12"" pánev"'],
  ["=1+1", "'=1+1"],
  ["  @suma", "'  @suma"],
  ["-5", "'-5"],
  [-5, "-5"],
  ["Mléko;=1+1", "Mléko;'=1+1"],
  ['Mléko; "=1+1"', `"Mléko;' ""=1+1"""`],
  ["Mléko\n=1+1", `"Mléko\n'=1+1"`],
  ["1 - 2", "1 - 2"],
])("writes %j to CSV as %s", (value, field) => {
  expect(csvText([[value]])).toBe(`\uFEFF${field}`);
});

describe("a list", () => {
  it("exports to CSV in display order", () => {
    expect(listCsv(list, categories)).toBe(
      [
        "\uFEFFNázev,Množství,Kategorie,Hotovo,Cena,Poznámka",
        'Dort,,Pečivo & dorty,ne,,"Pro Toníka\nbez ořechů"',
        '"  Mouka ""hladká""","1,5 kg",,ne,24.5,',
        "'    =HYPERLINK(1),,Ostatní,ne,,",
        "<b>Svíčky</b>,,,ne,,",
        "Vejce,10 ks,,ano,0,",
      ].join("\r\n"),
    );
  });

  it("exports to a printable page", () => {
    const page = parsed(listPage(list, categories, "2026-12-26"));
    expect(page.title).toBe("Oslava");
    expect(page.querySelector(".subtitle")?.textContent).toBe("Albert · 5 položek");
    expect([...page.querySelectorAll("td:first-child")].map((cell) => cell.className)).toEqual([
      "depth-0",
      "depth-1",
      "depth-2",
      "depth-0",
      "depth-0 done",
    ]);
    expect(page.querySelector("b")).toBeNull();
    const last = page.querySelector("tbody tr:last-child")?.textContent;
    expect(last?.replaceAll("\u00A0", " ")).toBe("Vejce10 ks✓0 Kč");
    expect(parsed(listPage({ ...list, items: [] }, {}, "")).body.textContent).toContain(
      "Košík je prázdný.",
    );
  });
});

it("a recipe exports to CSV and to a printable page", () => {
  const ingredients = [
    { id: "těsto", name: "Těsto" },
    { id: "mouka", name: "Mouka", parentId: "těsto", qty: "300 g", category: "pecivo" },
    { id: "sůl", name: "Sůl", parentId: "pryč" },
  ];
  const recipe: Recipe = {
    id: "r",
    name: "Koláč",
    emoji: "🥧",
    meal: "dezert",
    time: "40 min",
    ingredients,
    steps: [],
  };
  expect(recipeCsv(recipe, categories).split("\r\n").slice(1)).toEqual([
    "Těsto,,",
    "  Mouka,300 g,Pečivo & dorty",
    "Sůl,,",
  ]);
  const page = parsed(recipePage(recipe, categories, [{ key: "dezert", label: "Dezert" }], ""));
  expect(page.querySelector("h1")?.textContent).toBe("🥧 Koláč");
  expect(page.querySelector(".subtitle")?.textContent).toBe("Dezert · 40 min · 2 ingrediencí");
});

function parsed(html: string): Document {
  return new DOMParser().parseFromString(html, "text/html");
}
