import AxeBuilder from "@axe-core/playwright";
import type { Page } from "@playwright/test";
import { openApp } from "../dev/openApp";
import { guideFlagsSetTo } from "../src/tour/guideFlags";
import { expect, test } from "./app";
import { fingerOn } from "./finger";
import { skipTour, tourOf } from "./tour";

const unseen = guideFlagsSetTo(false);
const button = (page: Page, name: string) => page.getByRole("button", { name, exact: true });
const slide = (page: Page) => page.locator(".tour-slide:not([inert])");

test.use({ hasTouch: true });

test("a newcomer goes through the tour by key, swipe and dot, and only once", async ({
  app,
  page,
  server,
}) => {
  await app.open({ state: unseen });
  await expect(button(page, "Další")).toBeFocused();
  await expect(page.locator("#framework7-root")).toHaveAttribute("inert");
  await expect(page.locator(".splash")).toBeHidden();
  const { violations } = await new AxeBuilder({ page }).include(".tour-layer").analyze();
  expect(violations).toEqual([]);
  await page.keyboard.press("Enter");
  await expect(slide(page)).toContainText("Podpoložky rozepíšou nákup");

  const finger = await fingerOn(page);
  const viewport = page.locator(".tour-viewport");
  await finger.swipe(viewport, -60);
  await finger.swipe(viewport, -120);
  await expect(slide(page)).toContainText("Diktuj rovnou");
  expect(server.requests("GetMapyConfig")).toEqual([]);

  await button(page, "Krok 8").click();
  await expect(slide(page).locator(".scene-pin").first()).toContainText("Kavárna U Lípy");
  await finger.swipe(viewport, 120);
  await expect(slide(page)).toContainText("Ulož si recept");
  expect(server.requests("GetMapyConfig")).toHaveLength(1);

  await button(page, "Krok 19").click();
  await expect(page.locator(".leaflet-container")).toHaveCount(0);
  await button(page, "Začni!").click();
  await expect(tourOf(page)).toBeHidden();
  await expect.poll(() => app.stored()).toMatchObject(guideFlagsSetTo(true));
  await button(page, "Víkendový nákup").click();
  await expect(button(page, "Přidat položku")).toBeVisible();
});

test("the tour waits for the data notice and the policy, and survives a scene that fails to load", async ({
  app,
  page,
}) => {
  app.allowErrors(/Failed to (load resource|fetch dynamically)/);
  await page.route("**/ListScene-*.js", (route) => route.abort());
  await app.open({ state: unseen, noticeSeen: false });
  await page.getByRole("link", { name: "Zásadách ochrany osobních údajů" }).click();
  await expect(page).toHaveURL(/privacy$/);
  await expect(tourOf(page)).toBeHidden();

  const warning = page.waitForEvent("console", (message) => message.text().includes("scene"));
  await button(page, "Zpět").click();
  await warning;
  await expect(slide(page)).toContainText("Vítej v Zelvio");
  await skipTour(page);
});

test("the guide button replays the tour from its start, and Back closes it", async ({
  app,
  page,
}) => {
  await app.open({ layout: "desktop-v2" });
  const guide = page.getByRole("button", { name: "Zobrazit průvodce" });
  await guide.click();
  await button(page, "Další").click();
  await page.keyboard.press("Control+k");
  await page.goBack();
  await expect(tourOf(page)).toBeHidden();
  await expect(guide).toBeFocused();
  await page.keyboard.press("Enter");
  await expect(slide(page)).toContainText("Vítej v Zelvio");
});

test("tips advance by swipe and by themselves, but not while focused", async ({ app, page }) => {
  await page.clock.install();
  await app.open();
  await page.getByRole("heading", { name: "Průvodce" }).scrollIntoViewIfNeeded();
  const card = page.locator(".tip-card");
  const title = card.locator(".card-link");
  const first = await title.innerText();
  await card.evaluate((element) => element.scrollIntoView({ block: "center" }));
  await title.hover();
  await (await fingerOn(page)).swipe(card, -150);
  await expect(title).not.toHaveText(first);

  await title.focus();
  await page.keyboard.press("Shift+Tab");
  await page.keyboard.press("Enter");
  await expect(title).toHaveText(first);
  await expect(button(page, "Předchozí tip")).toBeFocused();
  await page.clock.runFor(16_000);
  await page.keyboard.press("Tab");
  await page.keyboard.press("Enter");
  await expect(page.getByRole("dialog", { name: first })).toBeVisible();
  await page.keyboard.press("Escape");
  await expect(title).toBeFocused();

  await title.blur();
  await page.clock.runFor(15_000);
  await expect(title).not.toHaveText(first);
});

test("the busy edge moves, but stands still with reduced motion", async ({ page, server }) => {
  server.fault("/api/", { hold: true });
  await openApp(page, server, { as: "jana" });
  const isMoving = () =>
    page
      .locator(".busy-edge")
      .evaluate((edge) =>
        edge
          .getAnimations({ subtree: true })
          .some(
            (animation) => animation instanceof CSSAnimation && animation.playState === "running",
          ),
      );
  await expect.poll(isMoving).toBe(true);
  await page.emulateMedia({ reducedMotion: "reduce" });
  expect(await isMoving()).toBe(false);
});

test("help shows one answer at a time", async ({ app, page }) => {
  await app.open({ at: "/help" });
  const answers = page.locator(".help-question p:visible");
  await button(page, "Jak přidám položku?").click();
  await button(page, "Kde najdu přehled útraty?").click();
  await expect(answers).toHaveText([/Rozpočet/]);
  await button(page, "Kde najdu přehled útraty?").click();
  await expect(answers).toHaveCount(0);
  await expect(page.getByRole("link", { name: "Email" })).toHaveAttribute("href", /^mailto:/);
});
