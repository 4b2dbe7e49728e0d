/** An error that the client is told about. Users read the message, so it is Czech. */
export class Refusal extends Error {
  constructor(
    readonly status: number,
    message: string,
  ) {
    super(message);
  }
}

export const notFound = () => new Refusal(404, "Záznam neexistuje.");
export const forbidden = () => new Refusal(403, "K tomu nemáš oprávnění.");

/** The value, or a 404. */
export function found<Value>(value: Value | null | undefined): Value {
  if (value == null) throw notFound();
  return value;
}
