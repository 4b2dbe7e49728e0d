export function capitalize(text: string | null | undefined): string {
  return text ? text.charAt(0).toLocaleUpperCase("cs") + text.slice(1) : "";
}
