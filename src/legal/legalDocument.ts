/*
 * Defines the shape shared by the legal texts and the pieces they have in common: the dates, the
 * operator's details and the page addresses. The operator strings are assembled once, when the
 * module loads, from the build configuration, and they already contain the bold and link markup
 * that the renderer understands. Document modules splice them into their texts, so a change in the
 * configuration reaches both languages. The label function is separate from the sections and turns
 * a stored day into a sentence for the chosen language.
 */
import { buildConfig } from "../state/buildConfig";

/** Its texts may hold **bold** and [links](url); titles and labels are plain. */
export interface LegalSection {
  /**
   * Serves as the React key of the section, so it must be unique within a document. The tests also
   * read its leading number, as in "3. What is stored…", to compare the languages.
   */
  title: string;
  paragraphs?: string[];
  /** Renders the storage inventory after the paragraphs. */
  storedDataList?: boolean;
  /**
   * A plain string becomes one list item. With the object form the label is set in bold and the
   * text follows after a dash; an empty text leaves the label alone, without the dash.
   */
  list?: (string | { label: string; text: string })[];
  /**
   * Comes last in the section, after both the storage inventory and the list.
   */
  afterList?: string[];
}

export interface LegalDocument {
  title: string;
  subtitle: string;
  sections?: LegalSection[];
}

/**
 * Both languages are required, so a document with only one of them does not compile.
 */
export type LegalTranslations = Record<"cs" | "en", LegalDocument>;

/**
 * Kept as YYYY-MM-DD because the label is built by splitting on the hyphens. It is the default day
 * of the label, and a test spells out the resulting English text.
 */
export const PRIVACY_UPDATED_ISO = "2026-12-27";
/**
 * The label function falls back to the privacy date, so this one has to be passed to it
 * explicitly.
 */
export const TERMS_UPDATED_ISO = "2026-10-30";

const { OPERATOR, PUBLIC_WEB_ORIGIN } = buildConfig;
/**
 * For an address x this gives [x](mailto:x), a link in the documents' own markup. It belongs in
 * paragraphs, list items or label texts; in a title or label the brackets would show as they are.
 */
export const operatorMail = `[${OPERATOR.email}](mailto:${OPERATOR.email})`;
export const accountPageUrl = `${PUBLIC_WEB_ORIGIN}/profile`;
export const privacyPageUrl = `${PUBLIC_WEB_ORIGIN}/privacy`;
/**
 * Each sentence ends with its own full stop, so a text that closes with it must not add another.
 * The name is wrapped in double asterisks and the contact is a link, so this too needs a field
 * whose markup is parsed.
 */
export const operatorLine = {
  cs: `**${OPERATOR.name}**, IČO ${OPERATOR.ico}, se sídlem ${OPERATOR.address.cs}. Kontakt: ${operatorMail}.`,
  en: `**${OPERATOR.name}**, company number ${OPERATOR.ico}, registered at ${OPERATOR.address.en}. Contact: ${operatorMail}.`,
};

/**
 * Position matters here: month 12 is read at index 11, which is "Dec".
 */
const englishMonths = "Jan Feb Mar Apr May Jun Jul Aug Sep Oct Nov Dec".split(" ");

/**
 * Words the date of the last change. Called with no arguments it gives the Czech label for the
 * privacy policy; another document passes its own day.
 */
export function privacyUpdatedLabel(locale = "cs", dayKey = PRIVACY_UPDATED_ISO): string {
  // Number drops the leading zeros, so "2026-03-07" becomes 2026, 3 and 7. The date is never
  // turned into a Date object, so no time zone can shift the day.
  const [year, month, day] = dayKey.split("-").map(Number);
  // One test catches a missing part, which is undefined, text that is not a number, which is NaN,
  // and a zero. "2026-11" fails because it has no day.
  if (!year || !month || !day) {
    throw new Error(`PRIVACY_UPDATED_ISO must be YYYY-MM-DD, got: ${dayKey}`);
  }
  // Any locale beginning with "en" gets English, and everything else falls back to Czech. For
  // 2026-03-07 the results are "7 Mar 2026" and "7. 3. 2026".
  return locale.startsWith("en")
    ? `Last updated: ${day} ${englishMonths[month - 1]} ${year}`
    : `Naposledy aktualizováno: ${day}. ${month}. ${year}`;
}
