export function greetingAt(date = new Date()): string {
  const hour = date.getHours();
  if (hour < 11) return "Dobré ráno";
  return hour < 18 ? "Dobré odpoledne" : "Dobrý večer";
}
