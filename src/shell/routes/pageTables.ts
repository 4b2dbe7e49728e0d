import type { ComponentType } from "react";

export interface PageModule {
  default: ComponentType<Record<string, unknown>>;
}

/** Nothing comes back for a page that no folder holds. */
export type PageLoader = () => Promise<PageModule | undefined>;

type PageTable = ReadonlyMap<string, PageLoader>;

// A new page is only a new file: each folder's table fills itself from the file names in it.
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

/** The page of a layout without the newer desktop design; what a desktop lacks, the phone has. */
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
