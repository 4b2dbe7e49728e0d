/*
 * Holds the Czech explanation for each preference, keyed by the same id that usePreferences gives
 * the setting. Rows in PreferenceGroups looks a text up by id and passes it to the row as its
 * info. The texts are fixed strings that don't react to the current value, so they describe both
 * states of a switch or name the choices, and spell out where phone, desktop and web differ. The
 * import is type-only and vanishes at build time, so this module adds no runtime dependency on the
 * hook.
 */
import type { PreferenceId } from "./usePreferences";

/**
 * Record makes the map exhaustive: a new PreferenceId without a text, or a text under an unknown
 * id, fails to compile. The compiler can't check the wording, though. Texts quote option labels
 * and defaults such as 12 ms and 200, so a change to those settings has to be repeated here. Some
 * also rely on row order, which comes from usePreferences and not from this object: subItems
 * mentions the option below it, and hapticStyle the length and strength further down. Quotes
 * inside the texts are the Czech „ and “, because a straight double quote would end the string.
 */
export const preferenceTips: Record<PreferenceId, string> = {
  transcription:
    "„Telefon“: řeč rozpoznává telefon nebo prohlížeč (může k tomu potřebovat internet) a text vidíš už při mluvení. Nahrávka nejde na náš server, posílá se jen text k rozdělení na položky. „Umělá inteligence“ je přesnější a zachytí i tichou řeč nebo řeč v hluku, ale potřebuje internet: nahrávka odchází na server už během mluvení a místo textu vidíš hlasitost a čas. S lokálním hlasem (Profil → Soukromí → Lokální režim) ji zvolit nejde.",
  language:
    "Řekne telefonu i umělé inteligenci, jakou řečí mluvíš, aby se jí přepis držel. „Automaticky“ nic nevnucuje: server jazyk pozná z nahrávky a telefon použije svůj. Umělá inteligence zvládne všechny nabízené jazyky, telefon jen některé — u ostatních píše průběžný text hůř, nebo vůbec.",
  quickList:
    "Zapnuto: jakmile domluvíš, z rozpoznaných položek vznikne nový košík. Vypnuto: nejdřív se otevře okno, kde položky zkontroluješ a teprve pak přidáš.",
  pushToTalk:
    "Zapnuto: mikrofon běží jen po dobu, kdy tlačítko držíš, a puštěním nahrávání skončí. Vypnuto: jedno ťuknutí spustí, druhé ukončí.",
  autoCreateCategories:
    "Zapnuto: když se zboží nehodí do žádné kategorie, AI navrhne novou a založí ji. Vypnuto: nová kategorie nevznikne — nadiktované zboží skončí v „Nepřiřazeno“ a napsaná položka zůstane, kde je.",
  notifications:
    "Otevře stránku, kde vybereš, na co tě má aplikace upozorňovat: změny v rodině a sdílených košících, připomínky, odznaky nebo cyklus. Volby platí pro schránku v aplikaci.",
  phoneCalendars:
    "Vybrané kalendáře z telefonu uvidíš v aplikaci a jejich události můžeš upravovat i mazat. Zvolíš tam také kalendář, do kterého se ukládají nové události.",
  desktopV2:
    "Nový vzhled počítačové verze je výchozí; stránky, které ho ještě nemají, se otevřou ve starší podobě. Je jen světlý, takže po vypnutí se vrátí i volba motivu. Po přepnutí se stránka znovu načte, aplikace v telefonu se nezmění.",
  theme:
    "„Světlé“ a „Tmavé“ přepínají klasický vzhled. „Sklo“ klade průsvitné panely na rozmazané pozadí — je náročnější na výkon a nejlíp vypadá na novějších telefonech.",
  locale:
    "Přepne jazyk zásad ochrany osobních údajů a obchodních podmínek; zbytek aplikace zůstane česky. Volba se uloží do zařízení a platí hned, bez restartu.",
  bottomNav:
    "Otevře výběr modulů ve spodním pruhu. Domů je vždy první a Komunita uprostřed; k nim přidáš nejvýš tři další a šipkami je seřadíš. Ostatní funkce najdeš na Domů pod „Více funkcí“. Výchozí je Seznam, Mapa a Kalendář.",
  homeView:
    "„Košíky“ ukážou na Domů přehled košíků, „Recepty“ místo nich recepty i s filtry. Nic se nemaže a v telefonu tě ke košíkům vrátí „Zobrazit košíky“ v nadpisu. Nový vzhled počítačové verze ukazuje vždy košíky.",
  heroActiveList:
    "Zapnuto: naposledy použitý košík má na Domů velkou kartu přes celou šířku. Vypnuto: všechny košíky jsou stejně velké.",
  itemDetailView:
    "„Panel“ vyjede zespodu přes košík a zavřeš ho stažením dolů nebo ťuknutím mimo. „Stránka“ se otevře přes celou obrazovku se šipkou zpět a má víc místa na poznámku a fotky.",
  doneCarts:
    "Košík je hotový, když je v něm všechno odškrtnuté. „Nechat“ ho ponechá mezi ostatními, „Na konec“ ho přesune do sekce „Hotové“ na konci přehledu a „Skrýt“ tuhle sekci sbalí — rozbalíš ji ťuknutím. Na počítači ho obě volby nechají jen v Košících pod „Hotové“. Nic se nemaže a košíky ve složkách zůstávají ve své složce.",
  calendarDoneTasks:
    "„Přeškrtnout“ (výchozí) nechá hotový úkol v kalendáři přeškrtnutý, „Schovat“ ho tam přestane ukazovat. V košíku i v Seznamu zůstává, nic se nemaže.",
  deleteEmptyNoConfirm:
    "Zapnuto: prázdný košík se smaže hned, bez potvrzovacího okna. Vypnuto: aplikace se nejdřív zeptá.",
  showCategories:
    "Zapnuto: položky v košících i v Seznamu jsou rozdělené do kategorií. Vypnuto: tvoří jeden souvislý seznam. Je to jen výchozí volba — každý košík i Seznam si dělení přepne ve svém menu a pak se řídí podle něj. Platí i pro suroviny v detailu receptu.",
  joinedItems:
    "Zapnuto: řádky jedné skupiny se spojí do jednoho bloku. Vypnuto: každá položka stojí samostatně.",
  quickAdd:
    "Zapnuto: nad seznamem je pole, kam zboží napíšeš rovnou, bez otevírání okna. Vypnuto: položky přidáváš tlačítkem.",
  dragReorder:
    "Zapnuto: položku chytíš a přetáhneš, kam patří. Vypnuto: přetahovat nejde a pořadí zůstává, jak je.",
  swipeDelete:
    "Zapnuto: položku v košíku smažeš tažením do strany. Vypnuto: gesto nic nedělá a položku smažeš v jejím detailu.",
  checkStages:
    "Otevře nastavení fází, kterými položka projde před odškrtnutím, třeba „Otestovat“ a pak „Dokončení“. Každé ťuknutí ji posune o fázi dál a poslední ji odškrtne. Výchozí je jen „Dokončení“, takže stačí jedno ťuknutí.",
  doneToBottom:
    "Zapnuto: odškrtnutá položka sjede na konec seznamu nebo své kategorie a nahoře vidíš, co ještě chybí. Vypnuto: zůstane na svém místě.",
  doneToBottomDelay:
    "Zapnuto: položky drží své místo a přeřadí se až vteřinu po posledním ťuknutí, takže ti seznam při odškrtávání neujíždí pod prstem. Vypnuto: přesunou se hned.",
  keepEmptyCategories:
    "Zapnuto: kategorie je v košíku vidět, i když je prázdná. Vypnuto: prázdné se schovají — a když hotové položky sjíždějí na konec, tak i ty, kde je všechno odškrtnuté.",
  subItems:
    "Zapnuto: položku můžeš rozepsat na podpoložky. Vypnuto: cesta k podpoložkám i volba pod tímto řádkem zmizí. Už vytvořené podpoložky se nesmažou, jen skryjí.",
  subItemsInline:
    "Zapnuto: šipka na řádku rozbalí podpoložky odsazené pod položkou a novou napíšeš hned pod ně. Vypnuto: stejná šipka otevře samostatnou obrazovku podpoložek.",
  itemDensity:
    "Určuje výšku řádků se zbožím v košíku. „Nízká“ jich na obrazovku dostane nejvíc, do „Vysoké“ se nejsnáz trefíš prstem.",
  listDensity: "Určuje velikost karet košíků v přehledu, v mřížce i v seznamu.",
  autoListColor:
    "Zapnuto: AI vybere barvu karty podle zboží v košíku a mění ji, jak se košík plní; potřebuje k tomu internet. Vypnuto: barva zůstane, jakou zvolíš.",
  showItemColorsInCart:
    "Zapnuto: položka s vlastní barvou má v košíku barevné pozadí. Vypnuto: košíky barvu neukazují, ale zůstává uložená a v detailu položky ji můžeš měnit. Kalendář barvu položky používá vždy.",
  showItemColorsInBasket:
    "Zapnuto: položka s vlastní barvou má barevné pozadí v hlavním Seznamu. Vypnuto: Seznam barvu neukazuje. Košíků ani kalendáře se tahle volba netýká.",
  showItemNotesInList:
    "Zapnuto: poznámku položky a AI popisek místa vidíš přímo v košících i v Seznamu. Vypnuto: pod názvem se neukazují. Platí pro všechny položky v tomto zařízení; stejný přepínač je i v menu košíku.",
  showItemPhotosInList:
    "Zapnuto: náhledy fotek vidíš přímo v košících i v Seznamu. Vypnuto: fotky jsou jen v detailu položky. Platí pro všechny položky v tomto zařízení.",
  hapticStyle:
    "„Cvaknutí“ je stejné jako u klávesnice a telefon si ho sám ladí pro svůj motor, „Tik“ je jemnější. „Vlastní“ je pulz podle délky a síly níže a systémové cvaknutí nenapodobí. Android 9 a starší i webová verze používají vždy vlastní pulz.",
  hapticMs:
    "Platí hned pro všechna tlačítka a přepínače; výchozí je 12 ms. Zhruba pod 10 ms se motor většiny telefonů nerozběhne a neucítíš nic.",
  hapticAmplitude:
    "Platí hned pro všechna tlačítka a přepínače; výchozí je 200. Telefon, který sílu řídit neumí, vibruje vždy naplno. Webová verze používá jen délku.",
};
