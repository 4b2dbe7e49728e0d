type ChooserOptions = Partial<Pick<HTMLInputElement, "accept" | "multiple" | "capture">>;

/** Opens the file chooser; a cancel gives no files. Call it inside the tap, before any await. */
export function chooseFiles(options: ChooserOptions): Promise<File[]> {
  const input = Object.assign(document.createElement("input"), { type: "file" }, options);
  return new Promise((resolve) => {
    const controller = new AbortController();
    const finish = () => {
      controller.abort();
      resolve([...(input.files ?? [])]);
    };
    const { signal } = controller;
    input.addEventListener("change", finish, { signal });
    input.addEventListener("cancel", finish, { signal });
    // Not every browser fires "cancel", but a press on the page means that the chooser has closed.
    window.addEventListener("pointerdown", finish, { capture: true, signal });
    input.click();
  });
}
