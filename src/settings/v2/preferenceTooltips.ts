import { preferenceTips as tips } from "../preferences/preferenceTips";
import type { PreferenceId } from "../preferences/usePreferences";

/** For the preferences that the desktop-v2 pages themselves don't follow. */
const elsewhere = (text: string) => `${text} Platí v úzkém okně a v původním vzhledu.`;

/** The tips of the mobile rows, reworded for a mouse where they speak of touch. */
export const preferenceTooltips: Partial<Record<PreferenceId, string>> = {
  homeView: elsewhere(
    "„Košíky“ ukážou na Domů přehled košíků, „Recepty“ místo nich recepty. Nic se nemaže.",
  ),
  heroActiveList: tips.heroActiveList,
  itemDetailView: elsewhere(
    "„Panel“ vyjede zespodu přes košík. „Stránka“ má víc místa na poznámku a fotky.",
  ),
  quickAdd: elsewhere(tips.quickAdd),
  showCategories:
    "Zapnuto: položky v košících i v Seznamu jsou rozdělené do kategorií. Vypnuto: tvoří jeden souvislý seznam. Je to jen výchozí volba, každý košík si dělení může přepnout.",
  keepEmptyCategories: elsewhere(tips.keepEmptyCategories),
  checkStages:
    "Fáze, kterými položka projde před odškrtnutím, třeba „Otestovat“ a pak „Dokončení“. Každé kliknutí ji posune o fázi dál a poslední ji odškrtne. Výchozí je jen „Dokončení“.",
  doneToBottom: tips.doneToBottom,
  doneToBottomDelay: elsewhere(
    "Položky drží své místo a přeřadí se až vteřinu po posledním kliknutí, takže seznam při odškrtávání neujíždí.",
  ),
  subItems: tips.subItems,
  subItemsInline: elsewhere(
    "Zapnuto: podpoložky jsou v košíku odsazené pod svou položkou. Vypnuto: mají samostatnou obrazovku.",
  ),
  joinedItems: elsewhere(tips.joinedItems),
  dragReorder: elsewhere(tips.dragReorder),
  swipeDelete: elsewhere(tips.swipeDelete),
  doneCarts:
    "Košík je hotový, když je v něm všechno odškrtnuté. „Nechat“ ho na Domů ponechá mezi ostatními, jinak ho najdeš v Košících pod „Hotové“. V úzkém okně ho „Na konec“ přesune na konec přehledu a „Skrýt“ ho tam sbalí. Nic se nemaže.",
  deleteEmptyNoConfirm: tips.deleteEmptyNoConfirm,
  autoListColor: tips.autoListColor,
  showItemColorsInCart:
    "Zapnuto: položka s vlastní barvou je v košíku barevně označená. Vypnuto: košíky barvu neukazují, ale zůstává uložená. Kalendář ji používá vždy.",
  showItemColorsInBasket:
    "Zapnuto: položka s vlastní barvou je barevně označená v hlavním Seznamu. Košíků ani kalendáře se tahle volba netýká.",
  showItemNotesInList: elsewhere(
    "Zapnuto: poznámku položky a AI popisek místa vidíš přímo v košících i v Seznamu, u všech položek.",
  ),
  showItemPhotosInList: elsewhere(
    "Zapnuto: náhledy fotek vidíš přímo v košících i v Seznamu. Vypnuto: fotky jsou jen v detailu položky.",
  ),
  calendarDoneTasks: tips.calendarDoneTasks,
  transcription:
    "„Telefon“: řeč rozpozná zařízení nebo prohlížeč (může k tomu potřebovat internet) a na náš server jde jen text, ne nahrávka. „Umělá inteligence“ přepisuje nahrávku na serveru: je přesnější, ale potřebuje internet. S lokálním hlasem ji zvolit nejde.",
  language:
    "Řekne zařízení i umělé inteligenci, jakou řečí mluvíš. „Automaticky“ nic nevnucuje. Umělá inteligence zvládne všechny nabízené jazyky, zařízení jen některé.",
  quickList: tips.quickList,
  pushToTalk:
    "Zapnuto: mikrofon běží jen po dobu, kdy tlačítko držíš. Vypnuto: jedno kliknutí spustí, druhé ukončí.",
  autoCreateCategories: tips.autoCreateCategories,
  desktopV2:
    "Nový vzhled počítačové verze je výchozí a je jen světlý — po vypnutí se vrátí i volba motivu. Po přepnutí se stránka znovu načte, telefon se nezmění.",
  locale:
    "Přepne jazyk textů, které aplikace bere z překladů. Volba se uloží do zařízení a platí hned.",
  bottomNav: "Vybereš, které moduly uvidíš ve spodním pruhu vedle Domů. Platí v úzkém okně.",
};
