/** Removes the static cover that index.html shows until the app renders. */
export function removeBootLoader(): void {
  document.getElementById("boot-loader")?.remove();
}
