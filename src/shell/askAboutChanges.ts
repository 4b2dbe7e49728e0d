import { openDialog } from "./openDialog";

export interface UnsavedChangesTexts {
  text: string;
  save?: string;
  discard?: string;
}

/** The "unsaved changes" dialog. Resolves to null when it is dismissed. */
export function askAboutChanges({
  text,
  save = "Uložit",
  discard = "Zahodit",
}: UnsavedChangesTexts) {
  return openDialog<"save" | "discard">({ title: "Neuložené změny", text }, [
    { value: "discard", label: discard },
    { value: "save", label: save, strong: true },
  ]);
}
