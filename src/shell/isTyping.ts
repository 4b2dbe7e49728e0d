import { hasUnsavedForm } from "./useUnloadWarning";

/** Whether covering or reloading the page would lose what the user is typing. */
export function isTyping(): boolean {
  const field = document.activeElement?.matches("input, textarea, [contenteditable]");
  return field === true || hasUnsavedForm();
}
