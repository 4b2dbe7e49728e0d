import { existsSync, readFileSync } from "node:fs";
import { AxeBuilder } from "@axe-core/playwright";
import { household, sampleShareToken } from "../dev/household";
import { expect, type LayoutName, test } from "./app";

// Read as text: the route table imports the page tables, which only Vite can resolve.
const routes = [
  ...readFileSync("src/shell/routes/appRoutes.ts", "utf8").matchAll(
    /\["(page|sheet)", "(\w+)", "([^"]+)", "(\w+)"\]/g,
  ),
].map(([, kind, name = "", pattern = "", file]) => ({ kind, name, pattern, file }));

const list = household.lists[0]!;
const parentItem = household.lists
  .flatMap(({ id, items }) => items.map(({ parentId }) => ({ id, parentId })))
  .find(({ parentId }) => parentId)!;
const recipe = household.recipes[0]!;

/** The household's records for the parameters of a pattern; the first match counts. */
const samples: [prefix: string, address: string][] = [
  ["/list/:id/item/:itemId", `/list/${parentItem.id}/item/${parentItem.parentId}`],
  ["/list/:id", `/list/${list.id}`],
  ["/folder/:id", `/folder/${household.folders[0]?.id}`],
  ["/stores/:id", `/stores/${household.stores[0]?.id}`],
  ["/map/place/:id", `/map/place/${household.mapPlaces[0]?.id}`],
  ["/community/:id", "/community/1"],
  ["/categories/:categoryKey", "/categories/pecivo"],
  [
    "/recipes/:id/row/:kind/:rowId",
    `/recipes/${recipe.id}/row/ingredient/${recipe.ingredients[0]?.id}`,
  ],
  ["/s/:token", `/s/${sampleShareToken}`],
  ["/recipes/:id", `/recipes/${recipe.id}`],
];

function addressOf(pattern: string): string {
  const [prefix, address] = samples.find(([prefix]) => pattern.startsWith(prefix)) ?? ["", ""];
  return address + pattern.slice(prefix.length);
}

const layouts: LayoutName[] = ["mobile", "desktop", "desktop-v2"];
const phoneOnly = ["googleCalendarSettings"];

for (const { kind, name, pattern, file } of routes) {
  if (phoneOnly.includes(name)) continue;
  for (const layout of kind === "sheet" ? layouts.slice(0, 1) : layouts) {
    if (!existsSync(`src/pages/${layout}/${file}.tsx`)) continue;

    test(`${pattern} opens and is accessible in the ${layout} layout`, async ({ app, page }) => {
      // A signed-in user would be taken on to the accepted list.
      const state = name === "sharePreview" ? null : undefined;
      await app.open({ layout, state, at: addressOf(pattern) });
      const screen = page.locator(kind === "sheet" ? ".routed-sheet.modal-in" : ".page-current");
      await expect(screen).toContainText(/\S/);
      await expect(page.locator("#boot-loader, .splash")).toHaveCount(0);
      // Colours are measured at rest, not halfway through a fade.
      await page.waitForFunction(() =>
        document
          .getAnimations()
          .every(
            (run) => run.playState !== "running" || run.effect?.getTiming().iterations === Infinity,
          ),
      );

      const { violations } = await new AxeBuilder({ page })
        .withTags(["wcag2a", "wcag2aa", "wcag21a", "wcag21aa", "wcag22aa"])
        .analyze();
      expect(
        violations.flatMap(({ id, nodes }) =>
          nodes.map(({ html }) => `${id}: ${html.slice(0, 160)}`),
        ),
      ).toEqual([]);
    });
  }
}
