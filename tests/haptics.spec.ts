import { expect, test } from "./app";

declare global {
  interface Window {
    pulses: unknown[];
  }
}

test("vibrates once per tap on a control, for the chosen duration", async ({ app, page }) => {
  await page.addInitScript(() => {
    window.pulses = [];
    navigator.vibrate = (pattern) => window.pulses.push(pattern) > 0;
  });
  const newPulses = () => page.evaluate(() => window.pulses.splice(0));
  await app.open({ at: "/baskets", state: { prefs: { hapticMs: 30 } } });
  const button = page.getByRole("button", { name: "Mřížka", exact: true });

  await button.click();
  expect(await newPulses()).toEqual([30]);

  await page.waitForTimeout(500);
  await button.press("Enter");
  expect(await newPulses()).toEqual([30]);

  await button.hover();
  await page.mouse.down();
  await page.mouse.move(5, 5);
  await page.mouse.up();
  await page.getByRole("heading", { name: "Košíky", level: 1 }).click();
  expect(await newPulses()).toEqual([]);
});
