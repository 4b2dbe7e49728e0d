/** What "Mléko", "MLEKO" and "mleko" have in common. */
export function foldSearchText(text: string | null | undefined): string {
  return (text ?? "").toLowerCase().normalize("NFD").replace(/\p{M}/gu, "");
}
