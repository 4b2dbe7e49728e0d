import type { BrowserContext, Locator, Page } from "@playwright/test";
import { openApp } from "../dev/openApp";

/** The phone in the user's hand is so many times slower than this machine. */
export const slowdown = 4;

/** Opens a page on the slowed-down processor and waits for the first frame with content in it. */
export async function openOnSlowPhone(
  context: BrowserContext,
  url: string,
  at?: string,
): Promise<Page> {
  const page = await context.newPage();
  const session = await context.newCDPSession(page);
  await session.send("Emulation.setCPUThrottlingRate", { rate: slowdown });
  await page.addInitScript(() => {
    new MutationObserver((_changes, observer) => {
      const covered = document.querySelector("#boot-loader, .splash");
      const content = document.querySelector(".page-current .page-content")?.textContent;
      if (covered || !content) return;
      observer.disconnect();
      // What follows a frame's callbacks runs after it has been painted.
      requestAnimationFrame(() => setTimeout(() => performance.mark("content")));
    }).observe(document, { subtree: true, childList: true });

    addEventListener(
      "click",
      ({ timeStamp }) => {
        requestAnimationFrame(() =>
          setTimeout(() => performance.measure("tap", { start: timeStamp })),
        );
      },
      { capture: true },
    );
  });
  await openApp(page, url, { at, state: null });
  await page.waitForFunction(() => performance.getEntriesByName("content").length);
  return page;
}

/** Milliseconds from the start of a page load to its first content. */
export async function startToContent(context: BrowserContext, url: string): Promise<number> {
  const page = await openOnSlowPhone(context, url);
  const time = await page.evaluate(() => performance.getEntriesByName("content")[0]?.startTime);
  await page.close();
  return time ?? Number.NaN;
}

/** Milliseconds from a tap to the painted frame that answers it. */
export async function tapToFrame(target: Locator): Promise<number> {
  const page = target.page();
  await page.evaluate(() => performance.clearMeasures("tap"));
  await target.click();
  const tap = await page.waitForFunction(() => performance.getEntriesByName("tap")[0]?.duration);
  return Number(await tap.jsonValue());
}
