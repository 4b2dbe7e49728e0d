/** Shared by all layouts. The closing quotes are straight, as in every confirm dialog. */
export const categoryTexts = {
  note: 'Tlačítka „Vygenerovat…" jen doplní chybějící kategorie, stávající nemění.',
  removeConfirmation: (name: string) => `Opravdu smazat kategorii „${name}"?`,
};
