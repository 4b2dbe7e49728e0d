import { expect, type Page } from "@playwright/test";

export const tourOf = (page: Page) => page.getByRole("dialog", { name: "Průvodce" });

/** The tour greets every account's first sign-in on a device. */
export async function skipTour(page: Page): Promise<void> {
  await tourOf(page).getByRole("button", { name: "Přeskočit" }).click();
  await expect(tourOf(page)).toBeHidden();
}
