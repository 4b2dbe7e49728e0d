import type { NotificationType } from "../state/types";

interface NotificationSetting {
  key: NotificationType;
  icon: string;
  label: string;
  hint: string;
}

type Row = [key: NotificationType, icon: string, label: string, hint: string];

const familyRows: Row[] = [
  ["listCreated", "🧺", "Nový košík", "Někdo založil sdílený košík"],
  ["listDeleted", "🗑️", "Smazání košíku", "Někdo smazal sdílený košík"],
  ["itemCreated", "➕", "Přidání položky", "Někdo přidal zboží do košíku"],
  ["itemUpdated", "✏️", "Úprava položky", "Někdo změnil název, množství nebo cenu"],
  ["itemChecked", "✅", "Odškrtnutí položky", "Někdo odškrtl nebo vrátil zboží"],
  ["itemDeleted", "❌", "Smazání položky", "Někdo odstranil zboží z košíku"],
  ["familyJoined", "👋", "Nový člen rodiny", "Někdo se připojil k rodině"],
  ["familyLeft", "🚪", "Odchod z rodiny", "Člen rodinu opustil nebo byl odebrán"],
  ["shareAccepted", "🔗", "Přijetí sdílení", "Někdo přijal pozvánku ke košíku"],
];

const otherRows: Row[] = [
  ["reminder", "⏰", "Připomínky", "Blížící se termín košíku nebo receptu"],
  ["deal", "🏷️", "Slevy", "Nové nebo končící slevy"],
  ["badge", "🏆", "Odznaky", "Nový odznak nebo postup"],
];

const cycleRows: Row[] = [
  ["cycle.period", "🩸", "Začátek menstruace", "Predikovaný začátek cyklu — jen když ho sleduješ"],
  ["cycle.ovulation", "💙", "Ovulace", "Predikovaný den ovulace — jen když sleduješ cyklus"],
];

const settingsOf = (rows: Row[]): NotificationSetting[] =>
  rows.map(([key, icon, label, hint]) => ({ key, icon, label, hint }));

/** The per-type switches of the settings pages. */
export function notificationSettingGroups(withCycle: boolean) {
  return [
    {
      title: "Rodina a sdílené košíky",
      hint: "Jen změny od ostatních, ne tvoje vlastní",
      items: settingsOf(familyRows),
    },
    {
      title: "Ostatní",
      hint: withCycle ? "Připomínky, slevy, odznaky a cyklus" : "Připomínky, slevy a odznaky",
      items: settingsOf(withCycle ? [...otherRows, ...cycleRows] : otherRows),
    },
  ];
}
