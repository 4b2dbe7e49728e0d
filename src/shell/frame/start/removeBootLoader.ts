/** The page's own first layer covers everything until something of the app takes its place. */
export function removeBootLoader(): void {
  document.getElementById("boot-loader")?.remove();
}
