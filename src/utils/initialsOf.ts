/** "JN" for "Jana Nováková". */
export function initialsOf(name: string): string {
  const letters = name.split(/\s+/).map(([first = ""]) => first);
  return letters.join("").slice(0, 2).toUpperCase();
}
