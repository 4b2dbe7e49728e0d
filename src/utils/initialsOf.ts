/** "JN" for "Jana Nováková". */
export function initialsOf(name: string): string {
  const words = name.trim().split(/\s+/).slice(0, 2);
  // Destructuring takes a whole code point, so an emoji is not cut in half.
  return words
    .map(([first = ""]) => first)
    .join("")
    .toUpperCase();
}
