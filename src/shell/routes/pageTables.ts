import type { ComponentType } from "react";

export interface PageModule {
  default: ComponentType<Record<string, unknown>>;
}

/** Resolves to undefined for a page that doesn't exist. */
export type PageLoader = () => Promise<PageModule | undefined>;

type PageTable = ReadonlyMap<string, PageLoader>;

// Each table is built from its folder's file names, so a new page needs no registration.
const mobilePages = byPageName(import.meta.glob<PageModule>("../../pages/mobile/*Page.tsx"));
const desktopPages = byPageName(import.meta.glob<PageModule>("../../pages/desktop/*Page.tsx"));
export const desktopV2Pages = byPageName(
  import.meta.glob<PageModule>("../../pages/desktop-v2/*Page.tsx"),
);

function byPageName(files: Record<string, PageLoader>): PageTable {
  return new Map(
    Object.entries(files).map(([file, load]) => [
      file.slice(file.lastIndexOf("/") + 1, -".tsx".length),
      load,
    ]),
  );
}

/** The classic desktop's page if there is one, else the mobile page. */
export function findPageLoader(page: string, desktop: boolean): PageLoader {
  return (
    (desktop ? desktopPages.get(page) : undefined) ??
    mobilePages.get(page) ??
    (async () => {
      console.error(`Route component not found: ${page}`);
      return undefined;
    })
  );
}
