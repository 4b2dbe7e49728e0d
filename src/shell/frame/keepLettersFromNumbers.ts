/**
 * Firefox and Safari let the user type "45 min" into a number field, whose value is then empty. In
 * Chromium, the "e" of "4 porce" does the same.
 */
export function keepLettersFromNumbers(): () => void {
  const refuse = (event: InputEvent) => {
    const { target, inputType, data } = event;
    if (!(target instanceof HTMLInputElement) || target.type !== "number") return;
    // Keyboards also insert whole texts, such as a dictated "45 ", whose digits must stay.
    if (inputType === "insertText" && data && !/[\d.,-]/.test(data)) event.preventDefault();
  };
  document.addEventListener("beforeinput", refuse);
  return () => document.removeEventListener("beforeinput", refuse);
}
