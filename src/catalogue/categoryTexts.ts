/** What all layouts say. The closing quotes are straight, as everywhere in questions. */
export const categoryTexts = {
  note: 'Tlačítka „Vygenerovat…" jen doplní chybějící kategorie, stávající nemění.',
  removeQuestion: (name: string) => `Opravdu smazat kategorii „${name}"?`,
};
