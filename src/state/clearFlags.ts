/** Flags in the payload of an update that empty a field on the server, such as `clearColor`. */
export const isClearFlag = (name: string) => /^clear[A-Z]/.test(name);

/** Where the flag's name doesn't say the field. */
const clearedFields: Partial<Record<string, string>> = { clearPlace: "lat" };

export function clearedField(flag: string): string {
  return clearedFields[flag] ?? flag.charAt(5).toLowerCase() + flag.slice(6);
}
