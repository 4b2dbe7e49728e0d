import { openDialog } from "./openDialog";

interface ConfirmOptions {
  title: string;
  text: string;
  /** Label of the confirm button. */
  confirm?: string;
  cancel?: string;
  /** Styles the confirm button as destructive. */
  deletes?: boolean;
}

/** Shows a confirm dialog and resolves to whether the user confirmed. */
export async function askToConfirm({
  title,
  text,
  confirm = "OK",
  cancel = "Zrušit",
  deletes = false,
}: ConfirmOptions): Promise<boolean> {
  const confirmed = await openDialog({ title, text }, [
    { value: false, label: cancel },
    { value: true, label: confirm, strong: !deletes, color: deletes ? "red" : undefined },
  ]);
  return confirmed === true;
}
