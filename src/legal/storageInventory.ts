type Translated = Record<"cs" | "en", string>;

interface StorageInventoryEntry {
  /** One storage key, two joined by a comma, or a prefix followed by "*". */
  key: string;
  what: Translated;
  why: Translated;
  retention: Translated;
}

const untilStorageIsCleared: Translated = {
  cs: "Do odinstalace nebo vymazání úložiště aplikace v telefonu či prohlížeči",
  en: "Until the app is uninstalled or its storage is cleared in the phone or browser",
};

const storageInventory: StorageInventoryEntry[] = [
  {
    key: "kvelo_v1",
    what: {
      cs: "Seznamy a položky, obchody, recepty, místa na mapě, rozpočet, připomínky, nastavení včetně lokálního režimu a volitelně údaje o cyklu",
      en: "Lists and items, shops, recipes, map places, budget, reminders, settings including local mode and, optionally, cycle data",
    },
    why: {
      cs: "Je to obsah aplikace, díky kterému funguje i bez internetu",
      en: "This is the app's content, which lets it work offline",
    },
    retention: {
      cs: "Dokud data nesmažeš nebo aplikaci neodinstaluješ; kopie každého účtu zůstává v zařízení i po odhlášení",
      en: "Until you delete the data or uninstall the app; a copy for each account stays on the device after sign-out",
    },
  },
  {
    key: "zelvio_photos",
    what: {
      cs: "Fotky položek, obchodů a profilu (databáze IndexedDB)",
      en: "Photos of items, shops and the profile (IndexedDB database)",
    },
    why: {
      cs: "Aby velké obrázky nezaplnily hlavní úložiště",
      en: "So that large pictures do not fill the main storage",
    },
    retention: {
      cs: "Do smazání fotky, odinstalace nebo vymazání úložiště aplikace v telefonu či prohlížeči",
      en: "Until the photo is deleted, the app is uninstalled or its storage is cleared in the phone or browser",
    },
  },
  {
    key: "zelvio_sync_queue, zelvio_client_to_server",
    what: { cs: "Změny, které ještě neodešly na server", en: "Changes not yet sent to the server" },
    why: { cs: "Aby se bez připojení nic neztratilo", en: "So that nothing is lost while offline" },
    retention: { cs: "Do odeslání na server", en: "Until they are sent to the server" },
  },
  {
    key: "zelvio_oidc:*",
    what: { cs: "Přihlašovací tokeny", en: "Sign-in tokens" },
    why: {
      cs: "Aby se aplikace po zavření znovu neptala na heslo",
      en: "So that the app does not ask for your password again after it was closed",
    },
    retention: {
      cs: "Do odhlášení; v prohlížeči nejdéle do zavření karty",
      en: "Until you sign out; in a browser no longer than the tab stays open",
    },
  },
  {
    key: "zelvio_sandbox_owner",
    what: {
      cs: "Kterému účtu patří data otevřená v aplikaci",
      en: "Which account the data open in the app belongs to",
    },
    why: {
      cs: "Aby se po přihlášení jiným účtem nesmíchala data dvou lidí",
      en: "So that signing in with another account does not mix two people's data",
    },
    retention: untilStorageIsCleared,
  },
  {
    key: "zelvio_map_last_pos, zelvio_map_recents",
    what: {
      cs: "Poslední pohled na mapu a naposledy hledaná místa",
      en: "The last map view and recently searched places",
    },
    why: {
      cs: "Aby se mapa otevřela tam, kde byla naposledy",
      en: "So that the map opens where you left it",
    },
    retention: untilStorageIsCleared,
  },
  {
    key: "zelvio_list_icon_recents, zelvio_recipe_icon_recents",
    what: {
      cs: "Naposledy vybrané ikony košíků a receptů",
      en: "Recently chosen list and recipe icons",
    },
    why: { cs: "Aby se příště nabídly jako první", en: "So that they come first next time" },
    retention: untilStorageIsCleared,
  },
  {
    key: "zelvio_device_calendar_visibility",
    what: {
      cs: "Které kalendáře z telefonu aplikace ukazuje (jejich identifikátory; jen v aplikaci pro telefon)",
      en: "Which phone calendars the app shows (their identifiers; phone app only)",
    },
    why: {
      cs: "Aby si aplikace tvůj výběr pamatovala",
      en: "So that the app remembers your choice",
    },
    retention: untilStorageIsCleared,
  },
  {
    key: "zelvio_device_calendar_web_consent",
    what: {
      cs: "U kterých kalendářů z telefonu máš zapnuté zobrazení na počítači (jejich identifikátory; jen v aplikaci pro telefon)",
      en: "Which phone calendars you chose to show on the computer (their identifiers; phone app only)",
    },
    why: {
      cs: "Aby telefon odesílal jen kalendáře, u kterých s tím souhlasíš",
      en: "So that the phone uploads only the calendars you consented to",
    },
    retention: {
      cs: "Do odvolání souhlasu, odhlášení nebo odinstalace",
      en: "Until you withdraw the consent, sign out or uninstall the app",
    },
  },
  {
    key: "zelvio_device_calendar_web_consent_owner",
    what: {
      cs: "Který účet zobrazení kalendářů na počítači zapnul (jeho identifikátor; jen v aplikaci pro telefon)",
      en: "Which account chose to show calendars on the computer (its identifier; phone app only)",
    },
    why: {
      cs: "Aby tvůj souhlas neplatil pro jiný účet na stejném telefonu",
      en: "So that your consent does not apply to another account on the same phone",
    },
    retention: {
      cs: "Do souhlasu jiného účtu nebo odinstalace",
      en: "Until another account consents or you uninstall the app",
    },
  },
  {
    key: "zelvio_device_calendar_device_key",
    what: {
      cs: "Náhodný identifikátor telefonu pro kalendáře na počítači (jen v aplikaci pro telefon)",
      en: "A random identifier of the phone for calendars on the computer (phone app only)",
    },
    why: {
      cs: "Aby server rozlišil víc telefonů a úpravy z počítače doručil tomu správnému",
      en: "So that the server tells several phones apart and delivers edits from the computer to the right one",
    },
    retention: untilStorageIsCleared,
  },
  {
    key: "zelvio_gdpr_consent",
    what: {
      cs: "Potvrzení úvodního oznámení o datech",
      en: "That you have seen the first data notice",
    },
    why: {
      cs: "Aby se oznámení neukazovalo při každém spuštění",
      en: "So that it is not shown at every start",
    },
    retention: untilStorageIsCleared,
  },
];

export function storageInventoryRows(locale = "cs") {
  const language = locale.startsWith("en") ? "en" : "cs";
  return storageInventory.map(({ key, what, why, retention }) => ({
    key,
    what: what[language],
    why: why[language],
    retention: retention[language],
  }));
}
