/** Lower case without diacritics: "Mléko" and "MLEKO" both become "mleko". */
export function foldSearchText(text: string | null | undefined): string {
  return (text ?? "").toLowerCase().normalize("NFD").replace(/\p{M}/gu, "");
}
