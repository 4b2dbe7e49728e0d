import type { Page } from "@playwright/test";
import { household } from "../dev/household";
import { type App, expect, test } from "./app";

const [list, ...otherLists] = household.lists;

function withDescription(description: string) {
  return {
    rig: true,
    at: `/list/${list?.id}/item/a/detail`,
    state: { lists: list ? [{ ...list, description }, ...otherLists] : [] },
  };
}

const field = (page: Page) => page.getByRole("textbox", { name: "K čemu je tenhle košík?" });
const shown = (page: Page) => page.getByRole("article");
const press = (page: Page, name: string) => page.getByRole("button", { name, exact: true }).click();

const storedMarkup = async (app: App) => (await app.stored()).lists[0]?.description;

test("writes a note that stays the same when it is opened again", async ({ app, page }) => {
  await app.open(withDescription(""));
  await field(page).click();
  await page.keyboard.type("Ahoj ");
  await press(page, "Tučně");
  await page.keyboard.type("svet");
  await press(page, "Kurzíva");
  await page.keyboard.type(" a lidi");
  await press(page, "Tučně");
  await page.keyboard.type(" zlatí");
  await press(page, "Kurzíva");
  await page.keyboard.type("!");
  await page.keyboard.press("Enter");
  await page.keyboard.type("Mléko");
  await press(page, "Odrážka");
  await page.keyboard.press("Enter");
  await press(page, "Přeškrtnuto");
  await page.keyboard.type("Máslo");
  await press(page, "Přeškrtnuto");
  await page.keyboard.press("Enter");
  await page.keyboard.press("Enter");
  await page.keyboard.type("Nakonec");
  await press(page, "Nadpis");
  const markup = "Ahoj **svet**_** a lidi** zlatí_!\n\n- Mléko\n- ~~Máslo~~\n\n## Nakonec";
  expect(await storedMarkup(app)).toBe(markup);
  await expect(shown(page).getByRole("listitem")).toHaveText(["Mléko", "Máslo"]);

  await page.getByRole("link", { name: "/" }).click();
  await expect(page.getByRole("heading", { name: "Domů", level: 1 })).toBeVisible();
  await page.goBack();
  await field(page).getByText("Mléko").click();
  await page.keyboard.press("End");
  await page.keyboard.type(" 2 l");
  expect(await storedMarkup(app)).toBe(markup.replace("Mléko", "Mléko 2 l"));
});

test("leaves the markup of others alone until someone writes", async ({ app, page }) => {
  const markup = "* a\n* b\n> _c_\n<img src=x onerror=alert(1)>";
  await app.open(withDescription(markup));
  await field(page).getByText("c", { exact: true }).click();
  await page.getByRole("heading", { name: "Popis", level: 1 }).click();
  expect(await storedMarkup(app)).toBe(markup);
  await field(page).getByText("c", { exact: true }).click();
  await page.keyboard.press("End");
  await page.keyboard.press("Enter");
  await page.keyboard.type("d");
  expect(await storedMarkup(app)).toBe(
    "- a\n- b\n\n> *c*\n\n> *d*\n\n<img src=x onerror=alert(1)>",
  );
});

test("colours text, and makes it plain again", async ({ app, page }) => {
  const color = async (name: string) => {
    await press(page, "Barva textu");
    await press(page, name);
  };
  await app.open(withDescription("- pozor\n- **na** schody"));
  await field(page).click();
  await page.keyboard.press("ControlOrMeta+a");
  await color("Červená");
  expect(await storedMarkup(app)).toBe("- [pozor]{red}\n- [**na** schody]{red}");
  await page.keyboard.press("ControlOrMeta+End");
  await page.keyboard.press("ControlOrMeta+Shift+ArrowLeft");
  await color("Modrá");
  expect(await storedMarkup(app)).toBe("- [pozor]{red}\n- [**na** ]{red}[schody]{blue}");
  await color("Modrá");
  expect(await storedMarkup(app)).toBe("- [pozor]{red}\n- [**na** ]{red}schody");
  await page.keyboard.press("End");
  await color("Zelená");
  await expect(shown(page)).toContainText("schodybarevně");
  await page.keyboard.type("!");
  expect(await storedMarkup(app)).toBe("- [pozor]{red}\n- [**na** ]{red}schody[!]{green}");
});

test("takes only the text from the clipboard", async ({ app, page, context }) => {
  await context.grantPermissions(["clipboard-read", "clipboard-write"]);
  await app.open(withDescription("Vezmi "));
  await page.evaluate(() => {
    const type = (name: string, text: string) => ({ [name]: new Blob([text], { type: name }) });
    const text = "síťovku\n- mléko\n- chléb";
    return navigator.clipboard.write([
      new ClipboardItem({ ...type("text/plain", text), ...type("text/html", "<h1>síťovku</h1>") }),
    ]);
  });
  await field(page).click();
  await page.keyboard.press("ControlOrMeta+End");
  await page.keyboard.press("ControlOrMeta+v");
  expect(await storedMarkup(app)).toBe("Vezmi síťovku\n- mléko\n- chléb");
  await page.keyboard.press("ControlOrMeta+z");
  expect(await storedMarkup(app)).toBe("Vezmi");
});

test("refuses what is too long, and lets a text that came too long be shortened", async ({
  app,
  page,
}) => {
  await app.open(withDescription("a".repeat(2001)));
  await field(page).click();
  await page.keyboard.press("ControlOrMeta+End");
  await page.keyboard.type("b");
  await expect(field(page)).toHaveText("a".repeat(2001));
  await page.keyboard.press("Backspace");
  await page.keyboard.press("Backspace");
  await page.keyboard.type("cd");
  expect(await storedMarkup(app)).toBe(`${"a".repeat(1999)}c`);
});
