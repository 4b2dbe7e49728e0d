import { useAtom } from "jotai";
import { isNativeApp } from "../../native/platform";
import { useLocale } from "../../shell/appearance/useLocale";
import type { Choice } from "../../shell/controls/rowControls";
import { navigation } from "../../shell/navigation/useNavigation";
import { maxBottomNavModules } from "../../shell/routes/bottomNavModules";
import { themeAtom } from "../../state/appState";
import { checkStageChainText } from "../../state/checkStages";
import { prefsDefaults } from "../../state/prefs";
import type { Prefs, ThemeName } from "../../state/types";
import { useAppState } from "../../state/useAppState";
import { useSettings } from "../../state/useSettings";
import { isDesktopV2, setDesktopV2 } from "../../utils/desktopV2";
import { normalizeSpeechLanguage, speechLanguages } from "../../voice/speechLanguages";

type Control =
  | { kind: "switch"; on: boolean; set: (on: boolean) => void }
  | { kind: "choice"; options: Choice<string>[]; value: string; set(value: string): void }
  | { kind: "slider"; max: number; unit?: string; value: number; set: (value: number) => void }
  | { kind: "link"; open: () => void };

export interface Preference {
  icon: string;
  label: string;
  hint?: string;
  control: Control;
  /** False hides the row and leaves its stored value alone. */
  shown: boolean;
}

type FieldOf<Value> = { [Key in keyof Prefs]: Prefs[Key] extends Value ? Key : never }[keyof Prefs];

const themeChoices: Record<ThemeName, string> = { light: "Světlé", glass: "Sklo", dark: "Tmavé" };
const localeChoices = { cs: "Čeština", en: "English" };
export const hapticStyleChoices = { click: "Cvaknutí", tick: "Tik", custom: "Vlastní" };

const languageOptions = speechLanguages.map(({ code, name }) => ({ value: code, label: name }));

const row = (
  icon: string,
  label: string,
  hint: string | undefined,
  control: Control,
  shown = true,
): Preference => ({ icon, label, hint, control, shown });

const toggle = (on: boolean, set: (on: boolean) => void): Control => ({
  kind: "switch",
  on: Boolean(on),
  set,
});

function choice<Value extends string>(
  labels: Record<Value, string>,
  current: Value,
  set: (value: Value) => void,
  disabled?: Value | false,
): Control {
  const options = Object.entries<string>(labels).map(([value, label]) => ({
    value,
    label,
    disabled: value === disabled,
  }));
  return { kind: "choice", options, value: current, set };
}

type SettingsRoute =
  "notificationSettings" | "googleCalendarSettings" | "bottomNavSettings" | "checkStagesSettings";

const link = (route: SettingsRoute): Control => ({
  kind: "link",
  open: () => navigation.navigate(route),
});

/**
 * The one table behind the settings pages of all three layouts, bound to the stored values. The
 * mobile and the classic desktop page show each group in this order.
 */
export function usePreferences() {
  const { prefs, voice, setPrefs, setVoice } = useSettings();
  const [theme, setTheme] = useAtom(themeAtom);
  const { locale, setLocale } = useLocale();
  const someListHasCategories = useAppState(({ lists, basket }) =>
    [...lists, basket].some((list) => list.showCategories === true),
  );
  const { localVoiceOnly } = prefs;
  // A browser can only vibrate for a duration, so there the style has no effect.
  const hasCustomPulse = !isNativeApp() || prefs.hapticStyle === "custom";

  const prefSwitch = (field: FieldOf<boolean>) =>
    toggle(prefs[field], (on) => setPrefs({ [field]: on }));
  const voiceSwitch = (field: "quickList" | "pushToTalk") =>
    toggle(voice[field], (on) => setVoice({ [field]: on }));
  const prefChoice = <Field extends FieldOf<string>>(
    field: Field,
    labels: Record<Prefs[Field], string>,
  ) =>
    choice(labels, prefs[field] ?? prefsDefaults[field], (value) => setPrefs({ [field]: value }));
  const prefSlider = (field: FieldOf<number>, max: number, unit?: string): Control => ({
    kind: "slider",
    max,
    unit,
    value: prefs[field],
    set: (value) => setPrefs({ [field]: value }),
  });

  const assistant = {
    transcription: row(
      "🗣️",
      "Přepis hlasu",
      localVoiceOnly ? "Lokální hlas — jen telefon" : "Kdo převede řeč na text",
      choice(
        { device: "Telefon", llm: "Umělá inteligence" },
        localVoiceOnly ? "device" : voice.transcription,
        (transcription) => setVoice({ transcription }),
        localVoiceOnly && "llm",
      ),
    ),
    language: row("🌐", "Jazyk hlasového záznamu", "Jakou řečí do aplikace mluvíš", {
      kind: "choice",
      options: languageOptions,
      value: normalizeSpeechLanguage(voice.language),
      set: (language) => setVoice({ language }),
    }),
    quickList: row(
      "🧺",
      "Hlasem rovnou nový košík",
      "Nahrávka rovnou založí košík",
      voiceSwitch("quickList"),
    ),
    pushToTalk: row(
      "👆",
      "Nahrávat podržením",
      "Drž tlačítko, dokud mluvíš",
      voiceSwitch("pushToTalk"),
      voice.quickList,
    ),
    autoCreateCategories: row(
      "🏷️",
      "Automatické kategorie",
      "AI založí chybějící kategorii",
      prefSwitch("autoCreateCategories"),
    ),
  };
  const notifications = {
    notifications: row("🔔", "Notifikace", "Na co chceš upozorňovat", link("notificationSettings")),
  };
  const connections = {
    phoneCalendars: row("📅", "Kalendáře z telefonu", undefined, link("googleCalendarSettings")),
  };
  const desktop = {
    desktopV2: row(
      "✨",
      "Nový vzhled",
      "Vypnutím se vrátí původní vzhled počítačové verze",
      toggle(isDesktopV2(), setDesktopV2),
    ),
  };
  const appearance = {
    theme: row(
      "🎨",
      "Motiv",
      "Světlé, sklo s blurem, nebo tmavé",
      choice(themeChoices, theme, setTheme),
    ),
    locale: row(
      "🌐",
      "Jazyk aplikace",
      "Čeština nebo English",
      choice<string>(localeChoices, locale, setLocale),
    ),
    bottomNav: row(
      "🧭",
      "Spodní menu",
      `Domů, Komunita + až ${maxBottomNavModules} modulů`,
      link("bottomNavSettings"),
    ),
    homeView: row(
      "🏠",
      "Hlavní stránka",
      "Košíky, nebo recepty",
      prefChoice("homeView", { carts: "Košíky", recipes: "Recepty" }),
    ),
    heroActiveList: row(
      "🖼️",
      "Poslední košík velký",
      "Zvýrazní naposledy použitý košík",
      prefSwitch("heroActiveList"),
    ),
    itemDetailView: row(
      "🧾",
      "Detail položky",
      "Panel zespodu, nebo celá stránka",
      prefChoice("itemDetailView", { sheet: "Panel", page: "Stránka" }),
    ),
    doneCarts: row(
      "✅",
      "Hotové košíky",
      "Kam s úplně odškrtaným košíkem",
      prefChoice("doneCarts", { keep: "Nechat", bottom: "Na konec", hide: "Skrýt" }),
    ),
    calendarDoneTasks: row(
      "📅",
      "Hotové v kalendáři",
      "Odškrtnuté přeškrtnout, nebo schovat",
      prefChoice("calendarDoneTasks", { strike: "Přeškrtnout", hide: "Schovat" }),
    ),
    deleteEmptyNoConfirm: row(
      "🗑️",
      "Prázdný košík bez ptaní",
      "Smaže se hned, bez potvrzení",
      prefSwitch("deleteEmptyNoConfirm"),
    ),
    showCategories: row(
      "🗂️",
      "Kategorie v košíku",
      "Výchozí dělení položek do skupin",
      prefSwitch("showCategories"),
    ),
    joinedItems: row(
      "🧱",
      "Spojené položky",
      "Řádky drží u sebe jako blok",
      prefSwitch("joinedItems"),
    ),
    quickAdd: row("⚡", "Rychlé přidání", "Pole pro psaní nad košíkem", prefSwitch("quickAdd")),
    dragReorder: row(
      "↕️",
      "Přesouvání položek",
      "Přetažením změníš pořadí",
      prefSwitch("dragReorder"),
    ),
    swipeDelete: row(
      "👈",
      "Odstranění gestem",
      "Smazání položky tažením do strany",
      prefSwitch("swipeDelete"),
    ),
    checkStages: row(
      "🪜",
      "Fáze odškrtnutí",
      checkStageChainText(prefs),
      link("checkStagesSettings"),
    ),
    doneToBottom: row(
      "✅",
      "Hotové položky na konec",
      "Odškrtnuté sjedou dolů",
      prefSwitch("doneToBottom"),
    ),
    doneToBottomDelay: row(
      "⏱️",
      "Přesun až po odklikání",
      "Počká vteřinu po posledním ťuknutí",
      prefSwitch("doneToBottomDelay"),
      prefs.doneToBottom,
    ),
    keepEmptyCategories: row(
      "🗃️",
      "Prázdná kategorie zůstává",
      "Sekce bez položek nemizí",
      prefSwitch("keepEmptyCategories"),
      prefs.showCategories || someListHasCategories,
    ),
    subItems: row("🧩", "Podpoložky", "Rozepsání položky na části", prefSwitch("subItems")),
    subItemsInline: row(
      "🪆",
      "Podpoložky v seznamu",
      "Odsazené pod svou položkou",
      prefSwitch("subItemsInline"),
      prefs.subItems,
    ),
    itemDensity: row(
      "📏",
      "Výška položek",
      "Jak vysoké jsou řádky",
      prefChoice("itemDensity", { compact: "Nízká", normal: "Střední", large: "Vysoká" }),
    ),
    listDensity: row(
      "🧺",
      "Velikost košíků",
      "Jak velké jsou karty košíků",
      prefChoice("listDensity", { compact: "Malá", normal: "Střední", large: "Velká" }),
    ),
    autoListColor: row(
      "🎨",
      "Automatická barva košíku",
      "AI vybere barvu podle zboží",
      prefSwitch("autoListColor"),
    ),
    showItemColorsInCart: row(
      "🌈",
      "Barvy položek v košíku",
      "Pozadí barevných položek v košících",
      prefSwitch("showItemColorsInCart"),
    ),
    showItemColorsInBasket: row(
      "🧺",
      "Barvy položek v Seznamu",
      "Pozadí barevných položek v hlavním seznamu",
      prefSwitch("showItemColorsInBasket"),
    ),
    showItemNotesInList: row(
      "📝",
      "Poznámky a AI v seznamu",
      "Poznámka i AI popisek pod názvem položky",
      prefSwitch("showItemNotesInList"),
    ),
    showItemPhotosInList: row(
      "🖼️",
      "Fotky v seznamu",
      "Náhledy fotek pod řádkem položky",
      prefSwitch("showItemPhotosInList"),
    ),
  };
  const haptics = {
    hapticStyle: row(
      "🎛️",
      "Druh ťuknutí",
      "Cvaknutí a tik jsou systémové, jako klávesnice",
      prefChoice("hapticStyle", hapticStyleChoices),
    ),
    hapticMs: row(
      "⏱️",
      "Délka ťuknutí",
      "Jak dlouho motor běží",
      prefSlider("hapticMs", 100, "ms"),
      hasCustomPulse,
    ),
    hapticAmplitude: row(
      "💪",
      "Síla ťuknutí",
      "Amplituda 1–255",
      prefSlider("hapticAmplitude", 255),
      hasCustomPulse,
    ),
  };
  return { assistant, notifications, connections, desktop, appearance, haptics };
}

type Groups = ReturnType<typeof usePreferences>;
export type PreferenceGroup = keyof Groups;
export type PreferenceId = { [Group in PreferenceGroup]: keyof Groups[Group] }[PreferenceGroup];
