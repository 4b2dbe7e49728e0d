/** A number with its Czech plural form: "1 košík", "3 košíky", "5 košíků". */
export function counted(count: number, one: string, few: string, many: string): string {
  const word = count === 1 ? one : count >= 2 && count <= 4 ? few : many;
  return `${count} ${word}`;
}
