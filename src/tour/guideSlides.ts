import { type ComponentType, lazy } from "react";
import type { SceneProps } from "./scenes/sceneBeats";

export type GuideSlide = { title: string; body: string } & (
  | {
      scene: ComponentType<SceneProps>;
      /** The scene loads map tiles, so it is mounted only while armed. */
      liveMap?: true;
    }
  | { emoji: string; gradient: "g3" }
);

// Plain `lazy`, not `framePart`: a scene that fails to load must not reload the app.
// One text serves all layouts, so it names pages rather than the bars that lead to them.
export const guideSlides: readonly GuideSlide[] = [
  {
    scene: lazy(() => import("./scenes/ListScene")),
    title: "Vítej v Zelvio",
    body: "Chytrý nákupní seznam s hlasovým AI asistentem. Psát a odškrtávat můžeš i bez signálu, diktování potřebuje internet.",
  },
  {
    scene: lazy(() => import("./scenes/SubItemsScene")),
    title: "Podpoložky rozepíšou nákup",
    body: "Šipkou u položky otevřeš její podpoložky a odškrtáš je po částech. S poslední z nich je hotová i celá položka.",
  },
  {
    scene: lazy(() => import("./scenes/VoiceScene")),
    title: "Diktuj rovnou",
    body: "Ťukni na mikrofon a řekni „dvě mléka, máslo a bílý jogurt“. AI z věty udělá položky i s množstvím.",
  },
  {
    scene: lazy(() => import("./scenes/VoiceTasksScene")),
    title: "Diktuj i činnosti",
    body: "Stejný mikrofon zapíše i úkoly. Řekni „potřebuju vysát, vyprat prádlo a zalít kytky“ a odškrtávej je jako nákup.",
  },
  {
    scene: lazy(() => import("./scenes/TaskCopyScene")),
    title: "Kopíruj úkol do časů",
    body: "V telefonu otevři úkol s termínem a ťukni na ikonu kalendáře s plusem. Pak označ dny a hodiny a úkol máš rozepsaný na celý týden.",
  },
  {
    scene: lazy(() => import("./scenes/VoiceRecipeScene")),
    title: "Řekni si o celé jídlo",
    body: "Řekni „přidej suroviny na lečo“. AI je rozepíše a ty jen potvrdíš, co přidat do košíku. Když neřekneš počet porcí, počítá se dvěma.",
  },
  {
    scene: lazy(() => import("./scenes/RecipeScene")),
    title: "Ulož si recept",
    body: "Ve Více funkcí → Recepty si zapiš nebo nadiktuj ingredience a postup. „Do košíku“ je pak přidá k nákupu naráz.",
  },
  {
    scene: lazy(() => import("./scenes/MapPlacesScene")),
    liveMap: true,
    title: "Inventář míst",
    body: "Ukládej si v Mapě místa a vyber jim některý z více než 160 symbolů. Podle symbolů je vyfiltruješ a všechna najdeš i v seznamu.",
  },
  {
    scene: lazy(() => import("./scenes/DrawingScene")),
    title: "Kresli do mapy",
    body: "Tužka v Mapě i v mapě košíku otevře pero, gumu a text. Vrstvy skryješ okem a posuvníkem historie vrátíš kresbu zpět.",
  },
  {
    scene: lazy(() => import("./scenes/PlaceBriefScene")),
    title: "Rozbor místa",
    body: "Ťukni na místo v mapě a vytáhni jeho kartu. Pod ikonou hodin je otevírací doba i rozbor od AI. Zůstane uložený a „Nový rozbor“ ho časem obnoví.",
  },
  {
    scene: lazy(() => import("./scenes/VicinityScene")),
    title: "Místa v okolí",
    body: "Ikona okolí nakreslí kolem místa kruh a posuvník určí poloměr v kilometrech. Ťukni na počet míst a v mapě zůstanou jen ta uvnitř.",
  },
  {
    scene: lazy(() => import("./scenes/WhatsHereScene")),
    title: "Co je tu?",
    body: "V telefonu ťukni na kulaté tlačítko s otazníkem. Zjistí, kde stojíš, a ukáže nejbližší podnik s otevírací dobou. Potřebuje přístup k poloze.",
  },
  {
    scene: lazy(() => import("./scenes/CommunityScene")),
    title: "Komunita míst",
    body: "V Komunitě procházíš, hodnotíš a kopíruješ veřejné seznamy míst. Svůj košík s aspoň třemi místy zveřejníš z jeho menu.",
  },
  {
    scene: lazy(() => import("./scenes/CalendarScene")),
    title: "Kalendář termínů",
    body: "Nákupy a úkoly ze všech košíků vidíš po dnech, týdnech, měsících i letech. Ťukni na den a přidej úkol. Svůj kalendář má i každý košík.",
  },
  {
    scene: lazy(() => import("./scenes/CountdownScene")),
    title: "Odpočítávání na Domů",
    body: "U položky s termínem zapni „Widget na Domů“ a uvidíš, kolik času zbývá. Jednotky i velikost dlaždice jsou na tobě.",
  },
  {
    scene: lazy(() => import("./scenes/FamilyScene")),
    title: "Založ rodinu",
    body: "Ve Více funkcí → Rodina založ domácnost a pošli ostatním kód pozvánky. Pak spolu můžete sdílet košíky i recepty.",
  },
  {
    scene: lazy(() => import("./scenes/ShareScene")),
    title: "Sdílej odkazem",
    body: "V košíku zvol „Sdílet“ a pošli odkaz. Seznam uvidí každý, kdo odkaz má, a kdo se přihlásí, upravuje ho s tebou.",
  },
  {
    scene: lazy(() => import("./scenes/ReceiptScene")),
    title: "Sken účtenek",
    body: "Ve Skeneru vyfoť účtenku nebo nahraj její PDF. AI přečte položky i ceny a založí z nich košík.",
  },
  {
    emoji: "✨",
    gradient: "g3",
    title: "Pustíme se do toho?",
    body: "Založ první seznam, nebo ho rovnou nadiktuj. „Co je tu?“ je v telefonu pod otazníkem, rozbor místa v Mapě, Komunita v menu a zbytek na Domů ve Více funkcí.",
  },
];
