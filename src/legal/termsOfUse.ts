import {
  accountPageUrl,
  type LegalDocument,
  type LegalSection,
  type LegalTranslations,
  operatorLine,
  operatorMail,
  privacyPageUrl,
} from "./legalDocument";

function numbered(sections: (LegalSection & { unnumbered?: boolean })[]): LegalSection[] {
  let number = 0;
  return sections.map(({ unnumbered, ...section }) =>
    unnumbered ? section : { ...section, title: `${++number}. ${section.title}` },
  );
}

const cs: LegalDocument = {
  title: "Obchodní podmínky",
  subtitle: "Smluvní vztah",
  sections: numbered([
    {
      title: "Úvod",
      paragraphs: [
        `Tyto podmínky jsou smlouvou mezi tebou a provozovatelem aplikace Kvelo, která slouží k nákupním seznamům a plánování domácnosti. Založením účtu s nimi souhlasíš. S dotazy se obracej na ${operatorMail}.`,
      ],
    },
    {
      title: "Účet a registrace",
      paragraphs: [
        "K používání aplikace potřebuješ účet. Při registraci uveď pravdivé údaje a e-mail, ke kterému máš přístup.",
        "Účet je osobní. Přihlašovací údaje nikomu nedávej; pro společné seznamy slouží rodina a sdílecí odkazy. Máš-li podezření, že účet používá někdo jiný, dej nám hned vědět.",
      ],
    },
    {
      title: "Co můžeš a nemůžeš",
      paragraphs: ["**Můžeš:**"],
      list: [
        "používat aplikaci pro sebe a svou domácnost na všech svých zařízeních,",
        "sdílet košíky, recepty a místa s rodinou nebo odkazem,",
        "zveřejňovat seznamy míst v Komunitě podle jejích pravidel,",
        "kdykoli si svá data vyexportovat; co do aplikace vložíš, zůstává tvoje,",
        `kdykoli účet smazat, v aplikaci nebo [na webu v profilu](${accountPageUrl}).`,
      ],
    },
    {
      title: "Co nemůžeš",
      paragraphs: ["**Nesmíš:**"],
      list: [
        "ukládat ani sdílet obsah, který porušuje zákon nebo práva druhých,",
        "vydávat se za někoho jiného nebo rozesílat nevyžádané pozvánky,",
        "pokoušet se dostat k cizím účtům a datům nebo obcházet zabezpečení,",
        "službu přetěžovat, hromadně z ní stahovat obsah nebo ji přeprodávat.",
      ],
      unnumbered: true,
    },
    {
      title: "Veřejná publikace v Komunitě",
      paragraphs: [
        `Komunita je katalog veřejných seznamů míst. Které údaje se publikací zveřejní, popisují [zásady ochrany osobních údajů](${privacyPageUrl}). Pro publikaci platí:`,
      ],
      list: [
        "Zveřejnit jde seznam aspoň tří míst s polohou, česky nebo slovensky, s výstižným názvem a věcnými poznámkami.",
        "Ven nepatří urážlivý, nenávistný, násilný ani sexuální obsah, soukromá místa, cizí osobní údaje, reklama, odkazy, slevové kódy, politická agitace ani nákupy a úkoly vydávané za místa.",
        "Publikuješ pod uživatelským jménem, které po první publikaci už nejde změnit.",
        "Obsah před zveřejněním prochází automatickou kontrolou.",
        "V katalogu je kopie z chvíle publikace. Dovoluješ nám ji bezplatně zobrazovat a ostatním ji číst, hodnotit její místa, ukládat mezi oblíbené a kopírovat.",
        "Publikaci můžeš kdykoli stáhnout. Kopie, které si ostatní uložili, jim zůstanou.",
        "Nevhodný obsah jde nahlásit z detailu seznamu. Co porušuje pravidla, můžeme z katalogu odstranit.",
      ],
      afterList: [
        "**Za to, co zveřejníš, odpovídáš ty. Publikuj jen obsah, ke kterému máš práva.**",
      ],
    },
    {
      title: "Odpovědnost",
      paragraphs: [
        "Snažíme se, aby aplikace fungovala spolehlivě, ale nepřetržitý provoz bez chyb zaručit neumíme. Nic v těchto podmínkách neomezuje tvá zákonná práva spotřebitele ani odpovědnost, kterou podle zákona omezit nelze.",
        "Při používání počítej s tím, že:",
      ],
      list: [
        "umělá inteligence se může splést v přepisu, ve čtení účtenky i v popisu místa,",
        "odhad cyklu je jen orientační, není to lékařská rada ani antikoncepce,",
        "připomínky může telefon nebo prohlížeč zpozdit či potlačit a údaje v mapě nemusí být aktuální,",
        "data, která jsou jen v zařízení, ti po jeho ztrátě neobnovíme, proto si dělej zálohy.",
      ],
    },
    {
      title: "Ukončení",
      paragraphs: [
        "Smlouvu ukončíš kdykoli smazáním účtu. Smažou se tím tvá data na serveru a zruší se i rodina, jejímž jsi zakladatelem. My můžeme účet omezit nebo zrušit při závažném či opakovaném porušení podmínek a důvod ti sdělíme. Kdybychom službu ukončovali, oznámíme to předem, aby byl čas data vyexportovat.",
      ],
    },
    {
      title: "Změny podmínek",
      paragraphs: [
        "Podmínky můžeme v přiměřeném rozsahu změnit, když se změní aplikace nebo zákon. Podstatnou změnu oznámíme předem. Pokud s ní nesouhlasíš, můžeš smlouvu bez jakékoli sankce ukončit smazáním účtu.",
      ],
    },
    {
      title: "Rozhodné právo",
      paragraphs: [
        "Smlouva se řídí právem České republiky. Jako spotřebitel tím nepřicházíš o ochranu, kterou ti dává právo země tvého bydliště. Spor můžeš řešit i mimosoudně u České obchodní inspekce.",
      ],
    },
    {
      title: "Provozovatel",
      paragraphs: [`Aplikaci provozuje ${operatorLine.cs}`],
    },
  ]),
};

const en: LegalDocument = {
  title: "Terms of service",
  subtitle: "Contractual relationship",
  sections: numbered([
    {
      title: "Introduction",
      paragraphs: [
        `These terms are the contract between you and the operator of Kvelo, an app for shopping lists and household planning. By creating an account you agree to them. Send your questions to ${operatorMail}.`,
      ],
    },
    {
      title: "Account and registration",
      paragraphs: [
        "You need an account to use the app. When you register, give true details and an e-mail address that you have access to.",
        "The account is personal. Do not give your sign-in details to anybody; families and share links are there for common lists. If you suspect that somebody else is using your account, tell us at once.",
      ],
    },
    {
      title: "What you may and may not do",
      paragraphs: ["**You may:**"],
      list: [
        "use the app for yourself and your household on all your devices,",
        "share lists, recipes and places with your family or by a link,",
        "publish lists of places in Community under its rules,",
        "export your data at any time; what you put into the app stays yours,",
        `delete your account at any time, in the app or [in your profile on the website](${accountPageUrl}).`,
      ],
    },
    {
      title: "What you may not do",
      paragraphs: ["**You must not:**"],
      list: [
        "store or share content that breaks the law or the rights of others,",
        "impersonate somebody else or send unsolicited invitations,",
        "try to reach other people's accounts and data or bypass security,",
        "overload the service, download its content in bulk or resell it.",
      ],
      unnumbered: true,
    },
    {
      title: "Public publishing in Community",
      paragraphs: [
        `Community is a catalogue of public lists of places. The [privacy policy](${privacyPageUrl}) describes which data becomes public. These rules apply to publishing:`,
      ],
      list: [
        "You can publish a list of at least three places with positions, in Czech or Slovak, with a telling title and factual notes.",
        "Do not publish offensive, hateful, violent or sexual content, private places, other people's personal data, advertising, links, discount codes, political campaigning, or shopping items and tasks dressed up as places.",
        "You publish under a user name, which cannot be changed after your first publication.",
        "Content goes through an automatic check before it is published.",
        "The catalogue holds a copy from the moment of publishing. You allow us to show it free of charge, and others to read it, rate its places, keep it among their favourites and copy it.",
        "You can take a publication down at any time. Copies that others have made stay with them.",
        "Inappropriate content can be reported from the list's detail. We may remove from the catalogue whatever breaks the rules.",
      ],
      afterList: [
        "**You are responsible for what you publish. Publish only content that you have the rights to.**",
      ],
    },
    {
      title: "Liability",
      paragraphs: [
        "We work to keep the app reliable, but we cannot guarantee that it runs without interruption or error. Nothing in these terms limits your statutory consumer rights or any liability that cannot be limited by law.",
        "When you use the app, bear in mind that:",
      ],
      list: [
        "AI can be wrong in a transcript, in reading a receipt and in describing a place,",
        "the cycle prediction is only an estimate; it is neither medical advice nor contraception,",
        "your phone or browser may delay or suppress reminders, and map data may be out of date,",
        "we cannot restore data that is kept only on a device once the device is lost, so make backups.",
      ],
    },
    {
      title: "Termination",
      paragraphs: [
        "You can end the contract at any time by deleting your account. That deletes your data on the server and dissolves any family that you founded. We may restrict or close an account for a serious or repeated breach of these terms, and will tell you why. Should we discontinue the service, we will announce it in advance, so that there is time to export your data.",
      ],
    },
    {
      title: "Changes to the terms",
      paragraphs: [
        "We may change these terms to a reasonable extent when the app or the law changes. We will announce a substantial change in advance. If you disagree with it, you can end the contract without any penalty by deleting your account.",
      ],
    },
    {
      title: "Governing law",
      paragraphs: [
        "The contract is governed by the law of the Czech Republic. As a consumer you keep the protection of the law of the country where you live. You can also settle a dispute out of court through the Czech Trade Inspection Authority.",
      ],
    },
    {
      title: "Operator",
      paragraphs: [`The app is operated by ${operatorLine.en}`],
    },
  ]),
};

/** Change both languages together, and `TERMS_UPDATED_ISO` with them. */
export const termsOfUse: LegalTranslations = { cs, en };
