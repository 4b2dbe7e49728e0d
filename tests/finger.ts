import { expect, type Locator, type Page } from "@playwright/test";

interface Point {
  x: number;
  y: number;
}

export async function middleOf(target: Locator): Promise<Point> {
  await target.scrollIntoViewIfNeeded();
  const box = await target.boundingBox();
  if (!box) throw new Error("Nothing to touch");
  return { x: box.x + box.width / 2, y: box.y + box.height / 2 };
}

/** Drives a single touch point. */
export async function fingerOn(page: Page) {
  const session = await page.context().newCDPSession(page);
  let at: Point = { x: 0, y: 0 };
  const send = (type: "touchStart" | "touchMove" | "touchEnd") =>
    session.send("Input.dispatchTouchEvent", {
      type,
      touchPoints: type === "touchEnd" ? [] : [at],
    });
  const glide = async (x: number, y: number) => {
    const from = at;
    for (let step = 1; step <= 8; step += 1) {
      at = { x: from.x + (x * step) / 8, y: from.y + (y * step) / 8 };
      await send("touchMove");
    }
  };
  return {
    /** Presses a row's handle until the drag starts. */
    async hold(target: Locator) {
      await this.press(target);
      await expect(page.locator(".is-dragged")).toBeVisible();
    },
    /** `part` is the fraction of the target's height, from its top. */
    async dragOver(target: Locator, part = 0.5) {
      const box = await target.boundingBox();
      if (!box) throw new Error("Nowhere to go");
      await glide(0, box.y + box.height * part - at.y);
      await page.waitForTimeout(300);
    },
    async press(target: Locator) {
      at = await middleOf(target);
      await send("touchStart");
    },
    async swipe(target: Locator, distance: number) {
      at = await middleOf(target);
      await send("touchStart");
      await glide(distance, 0);
      await send("touchEnd");
    },
    lift: () => send("touchEnd"),
  };
}
