interface SpeechLanguage {
  /** Stored in the voice settings and sent to the server. */
  code: string;
  /** Given to the speech recognizers. */
  tag: string;
  name: string;
}

/** The automatic choice first, then in Czech alphabetical order. */
export const speechLanguages: readonly SpeechLanguage[] = [
  { code: "auto", tag: "", name: "Automaticky" },
  { code: "af", tag: "af-ZA", name: "Afrikánština" },
  { code: "en", tag: "en-US", name: "Angličtina" },
  { code: "ar", tag: "ar-SA", name: "Arabština" },
  { code: "hy", tag: "hy-AM", name: "Arménština" },
  { code: "az", tag: "az-AZ", name: "Ázerbájdžánština" },
  { code: "be", tag: "be-BY", name: "Běloruština" },
  { code: "bs", tag: "bs-BA", name: "Bosenština" },
  { code: "bg", tag: "bg-BG", name: "Bulharština" },
  { code: "cs", tag: "cs-CZ", name: "Čeština" },
  { code: "zh", tag: "zh-CN", name: "Čínština" },
  { code: "da", tag: "da-DK", name: "Dánština" },
  { code: "et", tag: "et-EE", name: "Estonština" },
  { code: "fi", tag: "fi-FI", name: "Finština" },
  { code: "fr", tag: "fr-FR", name: "Francouzština" },
  { code: "gl", tag: "gl-ES", name: "Galicijština" },
  { code: "he", tag: "he-IL", name: "Hebrejština" },
  { code: "hi", tag: "hi-IN", name: "Hindština" },
  { code: "hr", tag: "hr-HR", name: "Chorvatština" },
  { code: "id", tag: "id-ID", name: "Indonéština" },
  { code: "is", tag: "is-IS", name: "Islandština" },
  { code: "it", tag: "it-IT", name: "Italština" },
  { code: "ja", tag: "ja-JP", name: "Japonština" },
  { code: "kn", tag: "kn-IN", name: "Kannadština" },
  { code: "ca", tag: "ca-ES", name: "Katalánština" },
  { code: "kk", tag: "kk-KZ", name: "Kazaština" },
  { code: "ko", tag: "ko-KR", name: "Korejština" },
  { code: "lt", tag: "lt-LT", name: "Litevština" },
  { code: "lv", tag: "lv-LV", name: "Lotyština" },
  { code: "hu", tag: "hu-HU", name: "Maďarština" },
  { code: "mk", tag: "mk-MK", name: "Makedonština" },
  { code: "ms", tag: "ms-MY", name: "Malajština" },
  { code: "mi", tag: "mi-NZ", name: "Maorština" },
  { code: "mr", tag: "mr-IN", name: "Maráthština" },
  { code: "de", tag: "de-DE", name: "Němčina" },
  { code: "ne", tag: "ne-NP", name: "Nepálština" },
  { code: "nl", tag: "nl-NL", name: "Nizozemština" },
  { code: "no", tag: "no-NO", name: "Norština" },
  { code: "fa", tag: "fa-IR", name: "Perština" },
  { code: "pl", tag: "pl-PL", name: "Polština" },
  { code: "pt", tag: "pt-PT", name: "Portugalština" },
  { code: "ro", tag: "ro-RO", name: "Rumunština" },
  { code: "ru", tag: "ru-RU", name: "Ruština" },
  { code: "el", tag: "el-GR", name: "Řečtina" },
  { code: "sk", tag: "sk-SK", name: "Slovenština" },
  { code: "sl", tag: "sl-SI", name: "Slovinština" },
  { code: "sr", tag: "sr-RS", name: "Srbština" },
  { code: "sw", tag: "sw-KE", name: "Svahilština" },
  { code: "es", tag: "es-ES", name: "Španělština" },
  { code: "sv", tag: "sv-SE", name: "Švédština" },
  { code: "tl", tag: "tl-PH", name: "Tagalština" },
  { code: "ta", tag: "ta-IN", name: "Tamilština" },
  { code: "th", tag: "th-TH", name: "Thajština" },
  { code: "tr", tag: "tr-TR", name: "Turečtina" },
  { code: "uk", tag: "uk-UA", name: "Ukrajinština" },
  { code: "ur", tag: "ur-PK", name: "Urdština" },
  { code: "cy", tag: "cy-GB", name: "Velština" },
  { code: "vi", tag: "vi-VN", name: "Vietnamština" },
];

const languageOf = (code: string | undefined) => speechLanguages.find((row) => row.code === code);

/** The language code for the server; an unknown one reads as Czech. */
export function normalizeSpeechLanguage(code: string | undefined): string {
  return languageOf(code)?.code ?? "cs";
}

export function speechLanguageTag(code: string | undefined): string {
  return (code === "auto" ? navigator.language : languageOf(code)?.tag) || "cs-CZ";
}
