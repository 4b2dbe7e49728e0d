import type { LocalModeDomain } from "../deviceOnly";

interface LocalModeText {
  icon: string;
  /** The tip of its settings row. */
  info: string;
  /** The confirm dialog before it is switched on. */
  confirmation: { title: string; text: string };
}

export const localModeTexts: Record<LocalModeDomain | "all", LocalModeText> = {
  all: {
    icon: "🔒",
    info: "Jedním přepínačem zapneš lokální režim u košíků, obchodů, mapových míst, receptů, hlasu i fotek. Data se smažou ze serveru včetně sdílení. Účet zůstane přihlášený, ale lokální data nepůjde sdílet ani prohlížet z jiného zařízení. Každou oblast můžeš vypnout i zvlášť.",
    confirmation: {
      title: "Zapnout plně lokální režim?",
      text: "Košíky, obchody, mapová místa, recepty, hlas i fotky zůstanou jen v tomhle zařízení. Data se smažou ze serveru včetně sdílení. Na jiném telefonu je neuvidíš. Účet zůstane přihlášený, ale lokální data nepůjde sdílet. Cizí košíky, recepty a místa, které ti někdo nasdílel, tady zmizí.",
    },
  },
  lists: {
    icon: "🧺",
    info: "Zapnuto: košíky, hlavní seznam i složky zůstanou jen v tomhle zařízení a ze serveru se smažou včetně sdílení s rodinou a odkazy. Účet zůstane přihlášený, ale košíky nepůjde sdílet. Na jiném telefonu je neuvidíš. Vypnutí je znovu nahraje na server.",
    confirmation: {
      title: "Nechat košíky jen v tomto zařízení?",
      text: "Všechny tvoje košíky, hlavní seznam i složky se smažou ze serveru včetně sdílení s rodinou a odkazy. Na jiném telefonu je neuvidíš. Účet zůstane přihlášený, ale košíky dál nepůjde sdílet. Cizí košíky, které ti někdo nasdílel, tady zmizí.",
    },
  },
  stores: {
    icon: "🏪",
    info: "Zapnuto: obchody zůstanou jen tady a ze serveru se smažou. Na jiném telefonu je neuvidíš. Vypnutí je znovu nahraje na server.",
    confirmation: {
      title: "Nechat obchody jen v tomto zařízení?",
      text: "Tvoje obchody se smažou ze serveru a zůstanou jen tady. Na jiném telefonu je neuvidíš.",
    },
  },
  mapPlaces: {
    icon: "📍",
    info: "Zapnuto: uložená místa zůstanou jen tady a ze serveru se smažou, včetně sdílení mapy. Vyhledávání a dlaždice mapy běží dál přes naše API. Na jiném telefonu místa neuvidíš.",
    confirmation: {
      title: "Nechat mapová místa jen v tomto zařízení?",
      text: "Tvoje označená místa se smažou ze serveru a zruší se sdílení mapy. Vyhledávání a dlaždice mapy běží dál. Na jiném telefonu místa neuvidíš.",
    },
  },
  recipes: {
    icon: "🍳",
    info: "Zapnuto: recepty zůstanou jen tady a ze serveru se smažou včetně sdílení. Na jiném telefonu je neuvidíš a dál je nepůjde sdílet.",
    confirmation: {
      title: "Nechat recepty jen v tomto zařízení?",
      text: "Tvoje recepty se smažou ze serveru včetně sdílení. Na jiném telefonu je neuvidíš a dál je nepůjde sdílet. Cizí recepty, které ti někdo nasdílel, tady zmizí.",
    },
  },
  voice: {
    icon: "🎙️",
    info: "Zapnuto: nahrávka se neposílá na server k přepisu AI — přepis udělá telefon. Rozbor textu na položky AI běží dál. V Nastavení nejde zvolit přepis AI.",
    confirmation: {
      title: "Hlasový záznam jen v telefonu?",
      text: "Nahrávka se nebude posílat na server k přepisu AI. Přepis udělá rozpoznávání v telefonu. Rozbor textu na položky AI běží dál.",
    },
  },
  photos: {
    icon: "📷",
    info: "Zapnuto: profilová fotka a fotky u obchodů zůstanou jen tady a ze serveru se smažou. Na jiném telefonu se profilová fotka neukáže — uvidí iniciály. U rozpoznávání z fotky se appka před každým odesláním zeptá.",
    confirmation: {
      title: "Nechat fotky jen v tomto zařízení?",
      text: "Profilová fotka a fotky u obchodů se smažou ze serveru a zůstanou jen tady. Na jiném telefonu se neukážou — u profilu uvidí iniciály. U rozpoznávání z fotky se appka před každým odesláním zeptá.",
    },
  },
};
