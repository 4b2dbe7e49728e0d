/** How far a page is pulled down until it refreshes, in px. */
export const pullToRefreshDistance = 110;
