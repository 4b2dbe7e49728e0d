const sheetPaths = [
  /\/list\/[^/]+\/item\/[^/]+\/(edit|add)\/?$/,
  /\/list\/[^/]+\/(add|menu|activity|history|share|sort|export|edit|publish)\/?$/,
  /^\/recipes\/[^/]+\/(export|row\/[^/]+\/[^/]+)\/?$/,
  /^\/community\/[^/]+\/menu\/?$/,
  /^\/(list|folder|stores|reminders|categories|family|map\/category)\/new$/,
  /^\/(import|budget\/edit|map\/share|map\/share\/link|categories\/pick|profile\/avatar)$/,
  /^\/(folder|categories)\/[^/]+\/edit\/?$/,
  /^\/(stores|map\/place)\/[^/]+\/?$/,
];

/** Recognises a sheet by its path alone, for URLs that the router no longer matches. */
export function isSheetPath(path: string): boolean {
  return sheetPaths.some((pattern) => pattern.test(path));
}
