import type { LegalDocument } from "../legal/legalDocument";

export const rulesVersion = 1;
export const rulesUpdated = "2026-10-28";

export const rulesIntroduction =
  "Komunita je katalog veřejných seznamů míst. Když košík publikuješ, ostatní dostanou jeho snapshot jen ke čtení, ne živý obsah. Před publikací je potřeba s těmito pravidly souhlasit.";

export const communityRules: LegalDocument = {
  title: "Pravidla Komunity",
  subtitle: "Co smí jít ven a jak se chováme",
  sections: [
    {
      title: "Co smíš publikovat",
      list: [
        "Seznamy míst s **aspoň 3 body** na mapě.",
        "Název, ze kterého i cizí člověk pozná, o čem seznam je.",
        "Věcné poznámky k místům: co tam najde, kdy přijít, na co si dát pozor.",
        "Texty v češtině nebo slovenštině.",
      ],
    },
    {
      title: "Co ven nepatří",
      list: [
        "Urážlivý, nenávistný, násilný nebo sexuální obsah.",
        "Soukromá místa, třeba něčí byt nebo chata, a osobní údaje jiných lidí.",
        "Reklama, odkazy, slevové kódy a politická agitace.",
        "Nákupní položky a úkoly, které se jen tváří jako místa.",
        "Vydávání se za někoho jiného.",
      ],
    },
    {
      title: "Jak to funguje",
      list: [
        "Každý košík před zveřejněním projde automatickou kontrolou.",
        "V katalogu je snapshot. Úpravy košíku se v něm projeví, až když ho publikuješ znovu.",
        "Ostatní můžou seznam jen číst, hodnotit jeho místa, uložit si ho do oblíbených nebo si ho zkopírovat.",
        "Hodnocení seznamu vychází i z hodnocení jeho míst.",
        "Publikuješ pod uživatelským jménem. Je povinné a **po první publikaci už nejde změnit**.",
        "Nevhodný obsah nahlásíš z menu v detailu seznamu.",
      ],
    },
  ],
};

export const communityRuleSummary = [
  "Název a místa musí dávat smysl cizímu člověku (ne nákup, ne úkoly).",
  "Bez vulgarit, nenávisti, soukromých údajů a reklamních odkazů.",
  "Jen veřejná místa — ne „u babičky“ ani cizí byt.",
  "Česky nebo slovensky.",
];
