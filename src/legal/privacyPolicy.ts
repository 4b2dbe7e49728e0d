/*
 * Holds the privacy policy as plain data, one object per language, with fifteen numbered sections
 * in the same order in each. Nothing here runs beyond filling in the operator's contact details
 * and the page addresses when the module loads. The renderer later turns the sections into
 * elements, and section 3 only sets a flag, so the list of stored entries comes from the storage
 * inventory instead of being written out here. Backtick strings mark the texts that take in a
 * shared constant; the rest are fixed.
 */
import {
  accountPageUrl,
  type LegalDocument,
  type LegalTranslations,
  operatorLine,
  operatorMail,
  privacyPageUrl,
} from "./legalDocument";

/**
 * Titles carry their numbers by hand, so inserting a section means renumbering the later ones in
 * both languages. In section 3 the inventory appears between the paragraph, which therefore ends
 * with a colon, and the closing note. Item texts mostly start in lower case because they follow a
 * bold label and a dash. The last section ends without a full stop of its own, since the operator
 * sentence brings one. Bold and links work in paragraphs, item texts and closing notes, but not in
 * titles or labels.
 */
const cs: LegalDocument = {
  title: "Zásady ochrany osobních údajů",
  subtitle: "GDPR",
  sections: [
    {
      title: "1. Jak nás kontaktovat",
      paragraphs: [
        `S čímkoli, co se týká tvých osobních údajů, nám napiš na ${operatorMail}. Odpovíme nejpozději do jednoho měsíce. Pověřence pro ochranu osobních údajů jmenovaného nemáme.`,
      ],
    },
    {
      title: "2. Data držíme hlavně v tvém zařízení",
      paragraphs: [
        "Co v aplikaci Kvelo vytvoříš, ukládá se nejdřív **do tvého zařízení** a po přihlášení se synchronizuje přes náš server. V „Lokálním režimu“ můžeš synchronizaci vypnout zvlášť pro košíky, obchody, mapová místa, recepty, hlas a fotky. Rozpočet a údaje o cyklu se synchronizují i tak. Jen v zařízení zůstávají fotky položek (pokud je s košíkem nezveřejníš v Komunitě), historie nákupů, úroveň a odznaky, předvolby a telefon a bydliště z profilu.",
        "Aplikace se používá s účtem. Bez něj jde jen otevřít odkaz, který ti někdo nasdílel, a přečíst si tyto zásady a podmínky.",
        "Když to v aplikaci pro telefon povolíš, čte události z kalendářů telefonu, ukazuje je vedle tvých úkolů a na tvůj pokyn je zakládá, upravuje a maže. Události **opustí telefon jen tehdy**, když u daného kalendáře zapneš zobrazení na počítači.",
      ],
    },
    {
      title: "3. Co se ukládá v zařízení (obdoba cookies)",
      paragraphs: [
        "Bez úložiště v zařízení by aplikace nefungovala. Je technicky nezbytné, a proto se na souhlas neptáme. Ukládá se toto:",
      ],
      storedDataList: true,
      afterList: [
        `[Webová verze](${privacyPageUrl}) ukládá stejné záznamy do prohlížeče. Přihlašovací stránky k tomu používají vlastní cookies, nezbytné pro přihlášení a nastavení zabezpečení. Reklamní ani analytické cookies nepoužíváme.`,
      ],
    },
    {
      title: "4. Co zpracováváme na serveru",
      list: [
        {
          label: "Účet",
          text: "jméno, e-mail a přihlašovací údaje; pokud je vyplníš, také avatar, pohlaví, uživatelské jméno pro Komunitu a volba AI modelu.",
        },
        {
          label: "Obsah aplikace",
          text: "košíky a položky, složky, recepty, obchody včetně jejich fotek, místa a kresby na mapě a připomínky, pokud je nemáš v lokálním režimu. Rozpočet vždy.",
        },
        {
          label: "Menstruační cyklus",
          text: "nastavení cyklu a záznamy v deníku. Jsou to **údaje o zdraví**: ukládáme je, jen když sledování zapneš, po vypnutí zůstanou uložené a rodina ani nikdo jiný je v aplikaci nevidí.",
        },
        {
          label: "Kalendáře z telefonu na počítači",
          text: "události těch kalendářů, u kterých zapneš zobrazení na počítači, jejich úpravy z počítače a náhodný identifikátor telefonu.",
        },
        {
          label: "Sdílení",
          text: "členství v rodině, pozvánky včetně e-mailu pozvaného, sdílecí odkazy a to, kdo položku přidal nebo změnil. Lidé, se kterými sdílíš, vidí tvé jméno a avatar, členové rodiny i tvůj e-mail. Sdílený košík, recept nebo mapu otevře každý, kdo má jeho odkaz.",
        },
        {
          label: "Publikace v Komunitě",
          text: "zveřejněné seznamy míst s fotkami, souhlas s pravidly, tvá hodnocení, oblíbené a otevřené seznamy (kvůli počtu zobrazení) a nahlášení obsahu.",
        },
        { label: "Zařízení", text: "token pro doručování push oznámení a platforma telefonu." },
        {
          label: "Hlas a fotky",
          text: "při přepisu umělou inteligencí nahrávka, která odchází už během mluvení; při přepisu telefonem jen rozpoznaný text. Dále snímky, které naskenuješ. Názvy položek posíláme k rozboru i bez diktování a **i v lokálním režimu**: u nových kvůli výběru kategorie, u celého košíku kvůli jeho ikoně a barvě. Při diktování a rychlém přidání s nimi odcházejí i uložené recepty.",
        },
        {
          label: "Hledání na mapě",
          text: "hledaný text a poloha, v jejímž okolí hledáš, na kterou se ptáš nebo kterou prochází zapnutý Objevitel. Také název, adresa a poloha míst, ke kterým se načítá otevírací doba nebo rozbor, i když je máš v lokálním režimu.",
        },
        {
          label: "Technické záznamy",
          text: "IP adresa, čas a výsledek požadavků. Je-li nastavený server aktualizací, aplikace mu při každém spuštění hlásí svou verzi a průběh kontroly aktualizací; na Androidu také texty chyb aktualizace a nainstalované prohlížeče.",
        },
      ],
    },
    {
      title: "5. Veřejná publikace v Komunitě",
      paragraphs: ["Košík s místy můžeš zveřejnit v Komunitě. Bez tvého pokynu se nezveřejní nic."],
      list: [
        {
          label: "Co se zveřejní",
          text: "název, popis a ikona seznamu, jeho místa s adresami, polohou, symboly, poznámkami a **fotkami** (i s jejich názvy a popisy) a tvé uživatelské jméno. Fotky se berou ze zařízení, ze kterého publikuješ, a máš-li je v lokálním režimu, nezveřejní se.",
        },
        {
          label: "Co se nezveřejní",
          text: "jméno z profilu, e-mail, lidé, se kterými košík sdílíš, ani tvé ostatní košíky.",
        },
        {
          label: "Kopie, ne živý seznam",
          text: "v katalogu je stav z chvíle publikace. Pozdější úpravy se do něj dostanou až novou publikací.",
        },
        {
          label: "Kdo ho uvidí",
          text: "všichni uživatelé aplikace. Mohou ho číst, uložit mezi oblíbené a zkopírovat si ho.",
        },
        {
          label: "Hodnocení",
          text: "ostatní hodnotí seznam i jeho jednotlivá místa. Hodnocení seznamu vychází z obojího a veřejně se ukazují jen součty.",
        },
        {
          label: "Automatická kontrola",
          text: "před zveřejněním projde obsah automatickou kontrolou, která ho může odmítnout. Pokud s výsledkem nesouhlasíš, napiš nám.",
        },
        {
          label: "Stažení",
          text: "publikaci můžeš kdykoli stáhnout. V katalogu je pak ještě 7 dní vidět, označená jako stažená. Kopie, které si ostatní mezitím uložili, jim zůstanou.",
        },
      ],
      afterList: [
        "Právním základem zveřejnění je tvůj **souhlas**. Dáváš ho publikací a odvoláš ho jejím stažením.",
      ],
    },
    {
      title: "6. Proč a z jakého právního titulu",
      list: [
        {
          label: "Plnění smlouvy",
          text: "vedení účtu, synchronizace, sdílení, oznámení, diktování, skenování a hledání na mapě (čl. 6 odst. 1 písm. b) GDPR).",
        },
        {
          label: "Souhlas",
          text: "sledování cyklu, kalendáře z telefonu na počítači a publikace v Komunitě (čl. 6 odst. 1 písm. a), u údajů o zdraví čl. 9 odst. 2 písm. a) GDPR).",
        },
        {
          label: "Oprávněný zájem",
          text: "technické záznamy, zabezpečení služby a řešení nahlášeného obsahu (čl. 6 odst. 1 písm. f) GDPR).",
        },
      ],
      afterList: [
        "Bez údajů k účtu ti službu poskytnout nemůžeme. Všechno, co stojí na souhlasu, je dobrovolné a zbytek aplikace funguje i bez toho.",
      ],
    },
    {
      title: "7. Co nesbíráme",
      paragraphs: [
        "Nesledujeme tě napříč weby a aplikacemi, nevytváříme reklamní profily, nezobrazujeme reklamu a data nikomu neprodáváme. Nečteme tvé kontakty a nechceme platební údaje. Mikrofon, fotoaparát a polohu aplikace používá jen s tvým svolením a jen pro funkci, která je potřebuje.",
      ],
    },
    {
      title: "8. Komu se data dostanou",
      paragraphs: [
        "Kromě lidí, se kterými něco sdílíš, se k datům dostanou jen služby potřebné pro chod aplikace:",
      ],
      list: [
        { label: "Servery provozovatele", text: "účet a synchronizovaný obsah." },
        {
          label: "Služba pro AI rozbor",
          text: "diktovaný text, názvy položek, uložené recepty, naskenované snímky, dotazy na místa a obsah ke kontrole před publikací.",
        },
        {
          label: "Služba pro přepis řeči",
          text: "nahrávka při volbě „Umělá inteligence“. Při volbě „Telefon“ řeč rozpoznává služba výrobce telefonu nebo prohlížeče, která si zvuk může posílat na své servery podle vlastních podmínek.",
        },
        { label: "E-mailová služba", text: "adresa pozvaného a text pozvánky do rodiny." },
        {
          label: "Poskytovatel push oznámení a přihlášení",
          text: "token zařízení a text oznámení; když se přihlásíš účtem jiné služby, dozví se o přihlášení i ona.",
        },
        {
          label: "Mapová služba",
          text: "hledaný text a poloha. Mapové podklady si zařízení stahuje přímo od ní, takže vidí jeho IP adresu a zobrazenou oblast.",
        },
      ],
      afterList: [
        "Úřadům údaje předáme, jen když nám to ukládá zákon. Jména aktuálních zpracovatelů ti na požádání sdělíme.",
      ],
    },
    {
      title: "9. Předávání mimo EU",
      paragraphs: [
        "Některé z těchto služeb mohou údaje zpracovávat mimo Evropskou unii. Předat je tam smíme jen na základě rozhodnutí Evropské komise o odpovídající ochraně nebo se zárukami podle čl. 46 GDPR, například standardními smluvními doložkami. Podrobnosti ti na požádání pošleme.",
      ],
    },
    {
      title: "10. Jak dlouho data držíme",
      list: [
        {
          label: "V zařízení",
          text: "dokud je nesmažeš, aplikaci neodinstaluješ nebo nevymažeš její úložiště v telefonu či prohlížeči. Odhlášení je nemaže, Safari ale může, když v něm aplikaci sedm dní neotevřeš. „Vymazat vše“ odstraní seznamy, historii i nastavení všech účtů, které se tu přihlásily, fotky ale ne.",
        },
        {
          label: "Na serveru",
          text: "dokud máš účet, nebo dokud obsah nesmažeš či nepřepneš do lokálního režimu. V koši zůstávají smazané věci 30 dní. Kresby na mapě držíme i s historií úprav, dokud nesmažeš jejich košík nebo účet.",
        },
        {
          label: "Cyklus",
          text: "záznamy v deníku, dokud je nesmažeš, a nastavení do zrušení účtu. Vypnutí sledování nic nesmaže.",
        },
        {
          label: "Kalendáře z telefonu na počítači",
          text: "dokud zobrazení na počítači nevypneš, neodhlásíš se v telefonu nebo nezrušíš účet.",
        },
        {
          label: "Publikace v Komunitě",
          text: "v katalogu do 7 dní po stažení, na serveru do zrušení účtu.",
        },
        {
          label: "Nahrávky a snímky k rozpoznání",
          text: "jen po dobu nutnou k jejich zpracování.",
        },
        {
          label: "Technické záznamy",
          text: "jen po dobu nutnou k zabezpečení provozu a řešení poruch.",
        },
      ],
    },
    {
      title: "11. Tvá práva",
      list: [
        {
          label: "Přístup a přenositelnost",
          text: "volbou „Exportovat data“ si stáhneš data ze zařízení jako soubor JSON (bez fotek položek). O kopii všeho, co o tobě máme na serveru, si můžeš napsat.",
        },
        {
          label: "Výmaz",
          text: `volba „Smazat účet trvale“ smaže účet i data na serveru. Najdeš ji v aplikaci i [na webu v profilu](${accountPageUrl}).`,
        },
        {
          label: "Oprava",
          text: "obsah opravíš přímo v aplikaci. Úprava jména a e-mailu v profilu platí jen v daném zařízení; o opravu v účtu nám napiš.",
        },
        {
          label: "Omezení a námitka",
          text: `„Lokální režim“ zastaví ukládání vybraných oblastí na server. O další omezení můžeš požádat a proti zpracování z oprávněného zájmu vznést námitku na ${operatorMail}.`,
        },
        {
          label: "Odvolání souhlasu",
          text: "kdykoli smaž záznamy v deníku cyklu a potom vypni jeho sledování (bez něj se deník neukazuje), vypni zobrazení kalendáře na počítači nebo stáhni publikaci. Na zákonnost dřívějšího zpracování to nemá vliv.",
        },
      ],
    },
    {
      title: "12. Stížnost u dozorového úřadu",
      paragraphs: [
        "Pokud máš za to, že s tvými údaji nezacházíme správně, můžeš podat stížnost u [Úřadu pro ochranu osobních údajů](https://uoou.gov.cz).",
      ],
    },
    {
      title: "13. Zabezpečení",
      paragraphs: [
        "Server u každého požadavku ověřuje, kdo se ptá a k čemu má přístup. Účet si můžeš chránit dvoufázovým ověřením. Data v zařízení aplikace sama nešifruje, chrání je zámek zařízení. **Šifrovaný není ani soubor zálohy**, proto ho ukládej na bezpečné místo.",
      ],
    },
    {
      title: "14. Změny těchto zásad",
      paragraphs: [
        "Když se změní, co aplikace s údaji dělá, zásady upravíme. Platné znění je vždy na této stránce a datum poslední změny nahoře. O podstatné změně ti dáme vědět předem.",
      ],
    },
    {
      title: "15. Správce osobních údajů",
      paragraphs: [`Správcem je ${operatorLine.cs}`],
    },
  ],
};

/**
 * Follows the Czech text section by section and item by item, because a test compares section
 * numbers and array lengths. It does not compare wording, so facts such as the 30 days in the
 * trash or the 7 days a withdrawn publication stays visible must be changed by hand in both. Names
 * quoted from the app, such as “Exportovat data”, stay in Czech with an English gloss in
 * parentheses, so renaming one of them touches this text as well as the Czech one.
 */
const en: LegalDocument = {
  title: "Privacy policy",
  subtitle: "GDPR",
  sections: [
    {
      title: "1. How to contact us",
      paragraphs: [
        `For anything about your personal data, write to ${operatorMail}. We reply within one month at the latest. We have not appointed a data protection officer.`,
      ],
    },
    {
      title: "2. Data lives mainly on your device",
      paragraphs: [
        "What you create in Kvelo is stored **on your device** first and, while you are signed in, synchronised through our server. In local mode (“Lokální režim”) you can switch synchronisation off separately for lists, shops, map places, recipes, voice and photos. The budget and cycle data are synchronised regardless. Photos of items (unless you publish them with a list in Community), the purchase history, your level and badges, preferences, and the phone number and city in your profile stay on the device.",
        "The app is used with an account. Without one you can only open a link that somebody shared with you and read this policy and the terms.",
        "If you allow it in the phone app, it reads events from the phone's calendars, shows them beside your tasks, and creates, edits and deletes them when you ask it to. Events **leave the phone only** when you switch on showing that calendar on the computer.",
      ],
    },
    {
      title: "3. What is stored on the device (cookie equivalent)",
      paragraphs: [
        "The app cannot work without storage on the device. It is technically necessary, so we do not ask for consent. This is what it stores:",
      ],
      storedDataList: true,
      afterList: [
        `The [web version](${privacyPageUrl}) keeps the same entries in the browser. The sign-in pages also use cookies of their own, which are necessary for signing in and for the security settings. We use no advertising or analytics cookies.`,
      ],
    },
    {
      title: "4. What we process on the server",
      list: [
        {
          label: "Account",
          text: "name, e-mail and sign-in details; if you set them, also your avatar, gender, Community user name and choice of AI model.",
        },
        {
          label: "App content",
          text: "lists and items, folders, recipes, shops with their photos, map places and drawings, and reminders, unless you keep them in local mode. The budget always.",
        },
        {
          label: "Menstrual cycle",
          text: "the cycle settings and diary entries. This is **health data**: we store it only if you switch tracking on, it stays stored when you switch it off, and neither your family nor anybody else sees it in the app.",
        },
        {
          label: "Phone calendars shown on the computer",
          text: "events of the calendars that you chose to show on the computer, edits made to them there, and a random identifier of the phone.",
        },
        {
          label: "Sharing",
          text: "family membership, invitations with the invited person's e-mail, share links, and who added or changed an item. People you share with see your name and avatar, and family members also your e-mail. Anybody who has the link to a shared list, recipe or map can open it.",
        },
        {
          label: "Community publication",
          text: "published lists of places with their photos, your acceptance of the rules, your ratings, favourite lists, the lists you opened (to count views) and reports of content.",
        },
        {
          label: "Devices",
          text: "the token for delivering push notifications and the phone's platform.",
        },
        {
          label: "Voice and photos",
          text: "with AI transcription the recording, which is sent while you speak; with the phone's transcription only the recognised text. Also the pictures that you scan. Names of items are sent for analysis without dictation too, **even in local mode**: those of new items to choose a category, those of a whole list to choose its icon and colour. Dictation and quick add send your saved recipes along with them.",
        },
        {
          label: "Map search",
          text: "the search text and the position that you search around, ask about or pass with the explorer (“Objevitel”) switched on. Also the name, address and position of places whose opening hours or analysis are loaded, even if you keep them in local mode.",
        },
        {
          label: "Technical logs",
          text: "the IP address, time and result of requests. Where an update server is set, the app reports its version and the progress of the update check to it at every start; on Android also the texts of update errors and the installed browsers.",
        },
      ],
    },
    {
      title: "5. Public publishing in Community",
      paragraphs: [
        "You can publish a list of places in Community. Nothing is published unless you ask for it.",
      ],
      list: [
        {
          label: "What is published",
          text: "the list's title, description and icon, its places with their addresses, positions, symbols, notes and **photos** (with their names and descriptions), and your user name. Photos are taken from the device that you publish from, and are not published if you keep them in local mode.",
        },
        {
          label: "What is not",
          text: "the name in your profile, your e-mail, the people you share the list with, and your other lists.",
        },
        {
          label: "A copy, not a live list",
          text: "the catalogue holds the list as it was when published. Later edits reach it only when you publish again.",
        },
        {
          label: "Who sees it",
          text: "all users of the app. They can read it, keep it among their favourites and copy it.",
        },
        {
          label: "Ratings",
          text: "others rate the list and its individual places. The list's rating is derived from both, and only the totals are shown.",
        },
        {
          label: "Automatic check",
          text: "before publication the content goes through an automatic check, which may refuse it. If you disagree with the result, write to us.",
        },
        {
          label: "Taking it down",
          text: "you can take a publication down at any time. It then stays visible in the catalogue for 7 more days, marked as withdrawn. Copies that others have made in the meantime stay with them.",
        },
      ],
      afterList: [
        "The legal basis of publishing is your **consent**. You give it by publishing and withdraw it by taking the publication down.",
      ],
    },
    {
      title: "6. Why and on what legal basis",
      list: [
        {
          label: "Contract",
          text: "keeping your account, synchronisation, sharing, notifications, dictation, scanning and map search (Art. 6(1)(b) GDPR).",
        },
        {
          label: "Consent",
          text: "cycle tracking, phone calendars on the computer and publishing in Community (Art. 6(1)(a) GDPR, and Art. 9(2)(a) for health data).",
        },
        {
          label: "Legitimate interest",
          text: "technical logs, keeping the service secure and handling reported content (Art. 6(1)(f) GDPR).",
        },
      ],
      afterList: [
        "We cannot provide the service without the account details. Everything that rests on consent is voluntary, and the rest of the app works without it.",
      ],
    },
    {
      title: "7. What we do not collect",
      paragraphs: [
        "We do not track you across sites and apps, build advertising profiles, show advertising or sell data to anybody. We do not read your contacts or ask for payment details. The app uses the microphone, camera and location only with your permission and only for the feature that needs them.",
      ],
    },
    {
      title: "8. Who receives the data",
      paragraphs: [
        "Apart from the people you share with, data reaches only the services that the app needs:",
      ],
      list: [
        { label: "The operator's own servers", text: "your account and the synchronised content." },
        {
          label: "The AI analysis service",
          text: "dictated text, names of items, saved recipes, scanned pictures, questions about places, and content to be checked before publication.",
        },
        {
          label: "The speech-to-text service",
          text: "the recording, when you choose AI transcription. When you choose the phone, speech is recognised by a service of the phone's or browser's maker, which may send the sound to its own servers under its own terms.",
        },
        {
          label: "The e-mail service",
          text: "the invited person's address and the text of a family invitation.",
        },
        {
          label: "The push and sign-in provider",
          text: "the device token and the text of a notification; if you sign in with an account of another service, that service learns of the sign-in too.",
        },
        {
          label: "The map service",
          text: "the search text and the position. Your device loads map tiles straight from it, so it sees the device's IP address and the area shown.",
        },
      ],
      afterList: [
        "We hand data to authorities only where the law requires it. We will tell you the names of our current processors on request.",
      ],
    },
    {
      title: "9. Transfers outside the EU",
      paragraphs: [
        "Some of these services may process data outside the European Union. We may transfer it there only under an adequacy decision of the European Commission or with safeguards under Art. 46 GDPR, such as standard contractual clauses. We will send you the details on request.",
      ],
    },
    {
      title: "10. How long we keep data",
      list: [
        {
          label: "On the device",
          text: "until you delete it, uninstall the app or clear its storage in the phone or browser. Signing out does not delete it, but Safari may if you do not open the app in it for seven days. “Vymazat vše” (delete everything) removes the lists, history and settings of all accounts that have signed in here, but not the photos.",
        },
        {
          label: "On the server",
          text: "as long as you have the account, or until you delete the content or switch it to local mode. Deleted things stay in the trash for 30 days. Map drawings are kept with the history of their changes until you delete their list or the account.",
        },
        {
          label: "Cycle",
          text: "diary entries until you delete them, the settings until you delete the account. Switching tracking off deletes nothing.",
        },
        {
          label: "Phone calendars on the computer",
          text: "until you switch off showing them on the computer, sign out on the phone or delete the account.",
        },
        {
          label: "Community publication",
          text: "in the catalogue until 7 days after you take it down, on the server until you delete the account.",
        },
        {
          label: "Recordings and recognition photos",
          text: "only as long as it takes to process them.",
        },
        {
          label: "Technical logs",
          text: "only as long as needed to keep the service secure and to resolve faults.",
        },
      ],
    },
    {
      title: "11. Your rights",
      list: [
        {
          label: "Access and portability",
          text: "“Exportovat data” (export data) gives you the data on the device as a JSON file, without the photos of items. You can write to us for a copy of everything that we hold about you on the server.",
        },
        {
          label: "Erasure",
          text: `“Smazat účet trvale” (delete account permanently) deletes the account and its data on the server. You will find it in the app and [in your profile on the website](${accountPageUrl}).`,
        },
        {
          label: "Rectification",
          text: "you can correct your content right in the app. Editing the name and e-mail in the profile applies to that device only; write to us to correct them in the account.",
        },
        {
          label: "Restriction and objection",
          text: `“Lokální režim” (local mode) stops the chosen areas from being stored on the server. You can ask for further restriction, or object to processing based on legitimate interest, at ${operatorMail}.`,
        },
        {
          label: "Withdrawal of consent",
          text: "at any time, delete the entries in the cycle diary and then switch off tracking (the diary is not shown without it), switch off showing a calendar on the computer, or take a publication down. This does not affect the lawfulness of earlier processing.",
        },
      ],
    },
    {
      title: "12. Complaint to the supervisory authority",
      paragraphs: [
        "If you believe that we do not handle your data properly, you can complain to the Czech [Office for Personal Data Protection](https://uoou.gov.cz).",
      ],
    },
    {
      title: "13. Security",
      paragraphs: [
        "On every request the server checks who is asking and what they may access. You can protect your account with two-factor authentication. The app does not encrypt the data on the device itself; the device's lock protects it. **The backup file is not encrypted either**, so keep it in a safe place.",
      ],
    },
    {
      title: "14. Changes to this policy",
      paragraphs: [
        "When what the app does with data changes, we update this policy. The current text is always on this page, with the date of the last change at the top. We will tell you about a substantial change in advance.",
      ],
    },
    {
      title: "15. Data controller",
      paragraphs: [`The controller is ${operatorLine.en}`],
    },
  ],
};

/** Change both languages together, and `PRIVACY_UPDATED_ISO` with them. */
export const privacyPolicy: LegalTranslations = { cs, en };
