/** One text serves all layouts, so an answer says "v telefonu" where only the phone has the button. */
export const helpFaq = [
  {
    q: "Jak přidám položku?",
    a: "Otevři košík a v telefonu ťukni na kulaté plus dole, na počítači použij „Přidat položku“. Stačí název, množství a ostatní údaje jsou nepovinné. Položky můžeš také nadiktovat.",
  },
  {
    q: "Jak funguje hlasový asistent?",
    a: "Spusť mikrofon, řekni třeba „dvě mléka, máslo a bílý jogurt“ a nahrávání ukonči. AI větu rozdělí na položky, doplní množství a zařadí je do kategorií. Diktovat jde i úkoly, recepty a místa. Je k tomu potřeba internet a povolený mikrofon.",
  },
  {
    q: "Jak zkopíruju úkol na víc dnů?",
    a: "V telefonu otevři detail úkolu, který má termín, a zvol ikonu kalendáře s plusem („Kopírovat na víc dnů“). V kalendáři označ dny nebo hodiny a potvrď „Přidat“. Každá kopie je samostatný úkol.",
  },
  {
    q: "Jak dostanu odpočítávání na Domů?",
    a: "V detailu položky nastav datum a v části Odpočítávání zapni „Widget na Domů“. Vybereš tam i jednotky a velikost dlaždice. Odpočet zmizí, když položku odškrtneš.",
  },
  {
    q: "Co jsou podpoložky a kde je zapnu?",
    a: "Podpoložky rozepíšou jednu položku na části, které odškrtáváš zvlášť; s poslední je hotová celá. Otevřeš je šipkou na řádku položky. Od začátku jsou zapnuté a řídí je přepínač „Podpoložky“ v Nastavení.",
  },
  {
    q: "Jak nasdílím seznam odkazem?",
    a: "V košíku zvol „Sdílet“ (v telefonu je v menu pod třemi tečkami) a odkaz pošli. Otevře se každému, kdo ho má, i bez účtu. Kdo se přihlásí, bude mít košík mezi svými a může ho upravovat. Platnost odkazu ukončíš v menu košíku.",
  },
  {
    q: "Co je Komunita a jak v ní zveřejním seznam?",
    a: "Komunita je katalog veřejných seznamů míst, které můžeš procházet, hodnotit a kopírovat. Svůj košík do ní pošleš z jeho menu volbou „Zveřejnit v Komunitě“. Potřebuje výstižný název, aspoň tři místa a tvé uživatelské jméno. To po prvním zveřejnění už nejde změnit.",
  },
  {
    q: "Co ukazuje karta místa v mapě?",
    a: "Název, adresu a symbol, pod kterým si místo uložíš. Na požádání zjistí otevírací dobu a AI připraví rozbor s popisem, tipy a kontaktem. V telefonu kartu tažením nahoru zvětšíš a tažením dolů zavřeš.",
  },
  {
    q: "K čemu je tlačítko „Co je tu?“",
    a: "Zjistí, kde právě stojíš, a ukáže nejbližší podnik s otevírací dobou. V telefonu je to kulaté tlačítko s otazníkem vlevo nad spodním menu. Potřebuje internet a přístup k poloze.",
  },
  {
    q: "Kde najdu přehled útraty?",
    a: "Součet cen ukazuje každý košík, jehož položky cenu mají. Měsíční limit a jeho historie jsou na stránce Rozpočet ve Více funkcí. Co kupuješ nejčastěji, ukážou Statistiky ve Více funkcí.",
  },
  {
    q: "Jak naskenuju účtenku nebo papírový seznam?",
    a: "Na Domů otevři Více funkcí → Skener a doklad vyfoť, nebo nahraj obrázek či PDF. AI pozná, jestli jde o účtenku, seznam nebo recept, a založí z něj košík nebo recept. Skener potřebuje internet.",
  },
];
