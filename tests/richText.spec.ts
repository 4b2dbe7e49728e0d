/*
 * Drives the editor for a list's description in a real browser and checks the exact markup that
 * ends up in storage. Each test seeds one list, opens its edit route, works in the text field by
 * keyboard and toolbar, and saves through a shared helper that waits for the stored value. Some
 * tests then open the same list again, because a value can survive the first save and still change
 * when it is parsed and edited a second time.
 */
import type { Page } from "@playwright/test";
import { type App, expect, test } from "./app";
import { openRoute } from "./pages";

const withDescription = (description: string) => ({
  at: "/list/l/edit",
  state: { lists: [{ id: "l", name: "Víkend", items: [], description }] },
});

const field = (page: Page) => page.getByRole("textbox", { name: "K čemu je tenhle košík?" });
const press = (page: Page, name: string) => page.getByRole("button", { name, exact: true }).click();

/**
 * Saves and waits in two stages: first until no dialog is left, then by reading the stored state
 * repeatedly until the description equals the markup. Polling matters because the write may land
 * after the dialog has gone, and the closed dialog lets a test call editAgain straight afterwards.
 */
async function expectSaved(app: App, page: Page, markup: string) {
  await page.getByRole("button", { name: "Uložit" }).first().click();
  await expect(page.getByRole("dialog")).toHaveCount(0);
  await expect.poll(async () => (await app.stored()).lists[0]?.description).toBe(markup);
}

const editAgain = (page: Page) => openRoute(page, "listEdit", { id: "l" });

test("a formatted note is unchanged when it is reopened", async ({ app, page }) => {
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
  await page.keyboard.press("Enter");
  await press(page, "Odrážka");
  await page.keyboard.type("Mléko");
  await page.keyboard.press("Enter");
  await press(page, "Přeškrtnuto");
  await page.keyboard.type("Máslo");
  await press(page, "Přeškrtnuto");
  await page.keyboard.press("Enter");
  // The second Enter falls on an empty bullet and ends the list, so the next word is typed outside
  // it.
  await page.keyboard.press("Enter");
  await page.keyboard.type("Nakonec");
  // The heading is applied after the word is typed, so it has to act on the whole line that holds
  // the caret.
  await press(page, "Nadpis");
  // Bold ends before italic does, so the overlap is written as bold nested in italic: "svet" is
  // bold, " a lidi" is both and " zlatí" is italic only.
  const markup = "Ahoj **svet**_** a lidi** zlatí_\n\n- Mléko\n- ~~Máslo~~\n\n## Nakonec";
  await expectSaved(app, page, markup);
  await expect(page.getByRole("main").getByRole("listitem")).toHaveText(["Mléko", "Máslo"]);

  await editAgain(page);
  await field(page).getByText("Mléko").click();
  await page.keyboard.press("End");
  await page.keyboard.type(" 2 l");
  await expectSaved(app, page, markup.replace("Mléko", "Mléko 2 l"));
});

test("doesn't normalise existing markup until the user types", async ({ app, page }) => {
  const markup = "* a\n* b\n> _c_\n<img src=x onerror=alert(1)>";
  await app.open(withDescription(markup));
  await field(page).getByText("c", { exact: true }).click();
  // Changing only the name makes the form save while the description, though clicked, has not been
  // edited, so its markup must come back byte for byte.
  await page.getByPlaceholder("Název seznamu").fill("Neděle");
  await expectSaved(app, page, markup);
  await editAgain(page);
  await field(page).getByText("c", { exact: true }).click();
  await page.keyboard.press("End");
  await page.keyboard.press("Enter");
  await page.keyboard.type("d");
  // One typed line rewrites the whole value: star bullets become dashes, underscores become stars
  // and blocks get blank lines between them. Enter continues both the quote and the italic, and
  // the image tag stays literal text.
  await expectSaved(app, page, "- a\n- b\n\n> *c*\n\n> *d*\n\n<img src=x onerror=alert(1)>");
});

test("colours text, and makes it plain again", async ({ app, page }) => {
  const color = async (name: string) => {
    await press(page, "Barva textu");
    await press(page, name);
  };
  const editToEnd = async () => {
    await editAgain(page);
    await field(page).click();
    await page.keyboard.press("ControlOrMeta+End");
  };
  await app.open(withDescription("- pozor\n- **na** schody"));
  await field(page).click();
  await page.keyboard.press("ControlOrMeta+a");
  await color("Červená");
  await expectSaved(app, page, "- [pozor]{red}\n- [**na** schody]{red}");
  // Both rounds select the last word and press the same colour. The first turns "schody" blue, and
  // the second takes the colour away and leaves no braces behind.
  for (const lastWord of ["[schody]{blue}", "schody"]) {
    await editToEnd();
    await page.keyboard.press("ControlOrMeta+Shift+ArrowLeft");
    await color("Modrá");
    await expectSaved(app, page, `- [pozor]{red}\n- [**na** ]{red}${lastWord}`);
  }
  await editToEnd();
  await color("Zelená");
  // With nothing selected, choosing a colour inserts the sample word "barevně". Typing "!" then
  // replaces that word, which is why only "!" ends up green.
  await expect(field(page)).toContainText("schodybarevně");
  await page.keyboard.type("!");
  await expectSaved(app, page, "- [pozor]{red}\n- [**na** ]{red}schody[!]{green}");
});

test("pastes plain text only", async ({ app, page, context }) => {
  await context.grantPermissions(["clipboard-read", "clipboard-write"]);
  await app.open(withDescription("Vezmi "));
  // The callback runs inside the page and can't reach variables of the test, so its helper and
  // text are defined within it. The clipboard gets an HTML heading beside the plain text, and a
  // heading in the saved markup would show that the HTML was used.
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
  await expect(field(page)).toContainText("síťovku");
  // A single undo must remove the whole paste, and redo must bring all three lines back.
  await page.keyboard.press("ControlOrMeta+z");
  await expect(field(page)).toHaveText("Vezmi");
  await page.keyboard.press("ControlOrMeta+Shift+z");
  await expectSaved(app, page, "Vezmi síťovku\n- mléko\n- chléb");
});

test("rejects input over the limit, but lets an overlong value be shortened", async ({
  app,
  page,
}) => {
  await app.open(withDescription("a".repeat(2001)));
  await field(page).click();
  await page.keyboard.press("ControlOrMeta+End");
  await page.keyboard.type("b");
  await expect(field(page)).toHaveText("a".repeat(2001));
  // Starting from 2001 characters, "b" is refused. Two deletions leave 1999, "c" brings it to 2000
  // and "d" is refused again.
  await page.keyboard.press("Backspace");
  await page.keyboard.press("Backspace");
  await page.keyboard.type("cd");
  await expectSaved(app, page, `${"a".repeat(1999)}c`);
});
