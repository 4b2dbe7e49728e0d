type ChooserOptions = Partial<Pick<HTMLInputElement, "accept" | "multiple" | "capture">>;

/** Opens the file chooser; a cancel gives no files. Call it inside the tap, before any await. */
export function chooseFiles(options: ChooserOptions): Promise<File[]> {
  const input = Object.assign(document.createElement("input"), { type: "file" }, options);
  return new Promise((resolve) => {
    const ending = new AbortController();
    const finish = () => {
      ending.abort();
      resolve([...(input.files ?? [])]);
    };
    const { signal } = ending;
    input.addEventListener("change", finish, { signal });
    input.addEventListener("cancel", finish, { signal });
    // Not every browser fires "cancel", but whoever touches the page again has left the chooser.
    window.addEventListener("pointerdown", finish, { capture: true, signal });
    input.click();
  });
}
