/** The word form by the last digit: "21 minutu", "22 minuty". `counted` looks at the whole number. */
export function pluralCs(count: number, one: string, few: string, many: string): string {
  if (count % 100 >= 11 && count % 100 <= 14) return many;
  const digit = count % 10;
  return digit === 1 ? one : digit >= 2 && digit <= 4 ? few : many;
}
