/*
 * Holds the icon choices for lists and recipes as plain text, which readIconCatalogue turns into
 * sections when the module is first evaluated. A line with a colon opens a section with its key
 * and heading; each line below it starts with an emoji, followed by its stems. ListIconPicker
 * imports the module dynamically, and a static import elsewhere would pull this text into an
 * earlier bundle. Section keys must be unique within a catalogue and emoji within a section, since
 * the picker uses both as React keys. Czech words that lose a vowel in inflection need two stems,
 * such as "mrkev" and "mrkv".
 */
import { readIconCatalogue } from "./iconSearch";

// Emoji to choose from, in sections, each with the Czech stems that the search matches.
// Accents are ignored, so some are longer than they look: "šál" alone would also find a "salát".

export const listIconCatalogue = readIconCatalogue(`
nakup: Kvelo a obchod
  🧺 košík nákup piknik prádl
  🛍️ tašk nákup obchod
  🏬 obchod nákup centr supermarket hypermarket
  🏪 večerk samoobsluh obchod potravin
  🧾 účtenk účtenek účet účt paragon
  💳 karty kartami kartič platb placen
  🏷️ cena ceny cenovk slev visačk
  📦 balík balíč krabic zásilk ostatn
  🎁 dárek dárk dáreč překvapen narozenin vánoc

ovoce-zelenina: Ovoce a zelenina
  🍎 jablk jabk ovoc
  🍌 banán ovoc
  🍇 hrozen hrozn víno ovoc
  🍓 jahod malin ovoc
  🍉 meloun ovoc
  🍊 pomeranč mandarin citron citrus ovoc
  🍐 hruš ovoc
  🍒 třeš višn višeň švest ovoc
  🥝 kiwi kivi ovoc
  🍍 ananas ovoc
  🥭 mango ovoc
  🥑 avokád guacamol
  🥦 brokolic květák zelenin
  🥕 mrkev mrkv karotk zelenin
  🌽 kukuřic zelenin
  🍅 rajč rajsk zelenin
  🥔 brambor zemák zelenin
  🧅 cibul zelenin
  🧄 česnek česnk zelenin
  🌶️ paprik papričk chilli čili pálív
  🥬 salát zelí kapust špenát zelenin
  🍄 houb žampion hřib

pecivo-sladke: Pečivo a sladké
  🍞 chleb toast pečiv
  🥐 croissant loupák rohlík pečiv
  🥖 baget veka veky pečiv
  🥨 preclík pečiv
  🥯 bagel housk housek pečiv
  🧁 muffin mafin dortík sladk
  🍰 dort koláč zákus buchta buchty sladk
  🎂 dort narozenin oslav
  🍪 sušenk sušenek keks cukrov sladk
  🍩 koblih koblíž donut sladk
  🍫 čokolád sladk
  🍬 bonbon cukrátk sladk
  🍭 lízát sladk
  🍦 zmrzlin nanuk sladk
  🥞 lívan palačin snídan
  🧇 vafl snídan

maso-mlecne: Maso, ryby a mléčné
  🥩 maso masa masn steak hověz vepř řezn
  🍖 maso masa žebír žebr kýta kýty gril
  🍗 kuře kuřec drůbež stehn
  🥓 slanin špek bůč šunk salám uzenin
  🌭 párek párk klobás hot dog
  🐟 ryba ryby rybičk losos kapr tuňák
  🦐 krevet mořsk
  🦀 kraba kraby krabím mořsk
  🦑 olihe olihn kalamár mořsk
  🥚 vejc vajíč vajec
  🧀 sýr eidam gouda mléčn
  🥛 mlék mléč smetan jogurt
  🧈 másl margarín mléčn

jidlo: Hotová jídla a vaření
  🍕 pizz
  🍔 hamburger burger
  🍟 hranol brambor
  🌮 taco tortil mexick
  🌯 burrit wrap tortil kebab
  🍝 špaget těstovin
  🍜 nudl polév ramen vývar
  🍲 guláš polév hrnec hrnc vařen
  🥗 salát okurk zelenin zdrav
  🍚 rýž příloh
  🍱 oběd večeř svačin krabičk jídl
  🥫 konzerv plechov fazol
  🧂 sůl soli solnič kořen
  🍳 vajíč pánev smažen snídan

napoje: Nápoje
  ☕ káv kafe espres hrnek hrnk
  🍵 čaj matcha bylin
  🧃 džus mošt ovocn nápoj
  🥤 limonád cola kofol voda vody nápoj
  🍺 piv hospod alkohol
  🍷 vín alkohol
  🥂 přípit šampaňsk sekt prosecc alkohol
  🍸 koktejl martini drink alkohol
  🍹 koktejl mojit míchan nápoj
  🥃 whisk rum panák alkohol
  🧊 led kostk mraz mraž
  🍶 saké láhev lahv

drogerie-zdravi: Drogerie a zdraví
  🧴 šampon krém gel kosmetik drogeri
  🧼 mýdl mytí hygien drogeri
  🧻 toaletn papír utěrk kapesník drogeri
  🪥 kartáč zub past drogeri
  🧽 houbič nádob mytí úklid
  🧹 koště košťa smeták úklid
  💊 lék prášek prášk tablet
  🩹 náplast obvaz lékárn zraněn
  🩺 lékař doktor vyšetřen zdrav
  🧪 zkumav laborat rozbor testy
  🦷 zub dentál
  🫧 bublin pěna praní prací pračk prášek

domacnost: Domácnost a dílna
  🏠 dům domov domác byt chata chalup
  🛋️ gauč pohov sedač obývá nábyt
  🛏️ postel ložnic matrac spán nábyt
  🪑 židl nábyt
  🚪 dveř vchod
  🧰 nářad díln oprav kutil vrtač
  🔨 kladiv hřebí díln nářad
  🔧 klíč francouzák montáž nářad
  🪛 šroubovák vrtač montáž nářad
  🔩 šroub matic vrut železář
  🪚 pila pily pilk řezán dřev nářad
  🧱 cihl stavb stavebn zeď zdiv
  🪣 kbelík kýbl vědr úklid
  💡 žárov světl lamp nápad
  🔌 zásuv zástrč kabel nabíječ elektr
  🕯️ svíč svícen vosk

elektro: Elektro a technika
  📱 mobil telefon
  💻 notebook počítač
  🖥️ monitor obrazov počítač
  ⌨️ klávesnic počítač
  🖱️ myš počítač
  🎧 sluchát hudb
  📷 foto fotk focen kamer
  📺 televiz telk
  🔋 bater nabíj
  🖨️ tiskárn tisk toner inkoust
  🕹️ joystick ovladač hern hry
  💿 cd dvd disk hudb

moda: Móda a doplňky
  👕 trič triko trika oblečen
  👖 kalhot džín rifl oblečen
  👗 šaty šatič sukn oblečen
  👟 tenisk tenisek botas boty obuv
  👞 bota boty polobot obuv
  🧥 kabát bund oblečen
  🧦 ponož punčoch oblečen
  🧢 kšilt čepic
  👜 kabelk kabelek tašk
  👓 brýl optik
  💍 prsten prstýn šperk snubn svatb
  🧣 šály šálách šátek šátk zimn
  👔 košil kravat oblek

zahrada: Zahrada a květiny
  🌱 semín sazenic hnoj rostlin zahrad
  🪴 květin květináč kytk rostlin
  🌻 slunečnic květin kytk zahrad
  🌷 tulipán květin kytk zahrad
  🌳 strom les zahrad
  🌾 obil pšenic mouk klas trav
  🍀 čtyřlíst jetel štěst
  🧤 rukavic zahrad zimn
  ⛏️ krumpáč kopán výkop
  💐 kytic kytk květin pugét

deti-mazlicci: Děti a mazlíčci
  🧸 hrač plyš medvěd medvíd dětsk
  🍼 lahvič kojen mimin dětsk
  👶 mimin dítě děti dětsk plen kočárk
  🐶 pes psa pejsek psí štěn
  🐱 kočk kočič kotě koťa kocour
  🐾 tlap zvíř mazlíč veterin
  🐹 křeček křečk morč mazlíč
  🐰 králík zajíc zajíč velikono
  🐦 pták ptáč papouš andulk
  🐠 rybič akvári
  🦴 kosti pamls granul pes
  🪁 drak hrač

sport: Sport a volný čas
  ⚽ fotbal kopan míč sport
  🏀 basket košíkov míč sport
  🎾 tenis raket míč sport
  🏐 volejbal míč sport
  🏓 ping pong stoln pálk sport
  🚴 cykl kolo jízd sport
  🏊 plav bazén koupa sport
  🏋️ posil fitk fitness čink cvič
  🧘 jóga jógy medit relax cvič
  ⛺ stan kemp tábo
  🎣 rybář prut udic
  🎿 lyž hory zimn sport

cestovani: Cestování a doprava
  ✈️ letad letišt letenk dovolen cest
  🚗 auto auta řidič cest
  🚌 autobus bus zájezd cest
  🚲 kolo bicykl cykl
  🛵 skútr moped motor
  🚆 vlak nádraž cest
  🚢 loď lodě plavb trajekt
  🧳 kufr zavazad balen dovolen
  🗺️ map výlet cest
  ⛽ benzín naft tankov pump
  🏖️ pláž moře léto dovolen
  🎒 batoh aktov škol výlet

prace: Práce a kancelář
  💼 práce kancelář aktov
  📎 spon svork kancelář
  ✏️ tužk tužek psan kresl škol
  📚 knih kníž učebnic škol
  📝 poznám úkol seznam zápis
  📌 připín špendlík nástěn
  📐 pravít trojúhel rýsov měřen
  🗂️ složk složek šanon dokument
  🖊️ propis pero pera psan
  📊 graf statisti přehled
  🗓️ kalendář termín datum plán
  🔖 zálož čten

oslavy: Oslavy a dárky
  🎉 oslav párty večír konfet
  🎈 balón narozenin oslav
  🎄 vánoc vánoč stromeč jedl
  🎃 halloween dýn dušič
  🎊 konfet silvestr oslav
  💝 valentýn srdc srdíč lásk dárek dárk
  🎀 mašle mašli stuh dárek dárk
  🥳 oslav párty narozenin
  🪅 piñat oslav
  🏆 pohár vítěz výhr soutěž

finance: Peníze a finance
  💰 peníz peněz úspor spoře
  💵 peníz peněz hotovost bankov
  🏦 bank spořit účet půjč hypot
  📈 invest akcie burz růst graf
  🪙 minc drobn koruna koruny peníz peněz
  🧮 počítad počítán rozpoč účetn

zabava: Hudba a zábava
  🎵 hudb písn nota noty
  🎸 kytar hudb kapel
  🎹 klavír pian kláves hudb
  🎬 film kino klapk
  🎤 mikrofon zpěv zpív karaok koncert
  🎮 hra hry hern konzol ovladač
  🎲 kostk hra hry deskov
  🎨 barv malov maleb výtvar
  📖 knih kníž čten
  🎭 divadl mask
`);

export const recipeIconCatalogue = readIconCatalogue(`
vareni: Vaření a kuchyň
  🍳 pánev smažen vajíč snídan vařen
  🥘 pekáč dušen paell lečo pečen
  🍲 hrnec hrnc guláš polév vařen
  🥣 misk mísa kaše těsto těsta
  🍽️ talíř jídl oběd večeř
  🍴 příbor vidlič jídl
  🥄 lžíc lžič
  🔪 nůž nože krájen sekán
  🧂 sůl soli solnič kořen
  🔥 oheň ohn gril pálív ostr
  👨‍🍳 kuchař šéfkuchař recept
  👩‍🍳 kuchařk šéfkuchařk recept
  📋 recept postup příprav seznam
  ⏱️ čas minut rychl
  🫙 sklenic zavař marmelád džem naklád okurk

hlavni: Hlavní jídla
  🍕 pizz italsk
  🍔 hamburger burger
  🍟 hranol brambor příloh
  🌭 párek párk klobás hot dog
  🥪 sendvič toast chlebíč pomazán svačin
  🌮 taco tortil mexick
  🌯 burrit wrap tortil mexick
  🥙 pita kebab gyros plack
  🧆 falafel cizrn karbanát kulič
  🍝 špaget těstovin lasagn italsk
  🍜 nudl polév ramen vývar asijsk
  🍛 kari curry rýž indick omáč
  🍱 oběd krabičk asijsk
  🍣 sushi rýž japonsk
  🥟 taštič knedlíč pirož plněn
  🍤 krevet smažen
  🥗 salát zelenin zdrav lehk
  🫕 fondue sýr

snidane-pecivo: Snídaně a pečivo
  🥐 croissant loupák rohlík snídan
  🍞 chleb toast kvásk pečiv
  🥖 baget veka veky pečiv
  🥨 preclík pečiv
  🥯 bagel housk housek pečiv
  🥞 lívan palačin snídan
  🧇 vafl snídan
  🧀 sýr eidam parmazán mozzarell
  🥚 vejc vajíč vajec
  🧈 másl margarín
  🥓 slanin špek bůč šunk
  🥛 mlék mléč smetan jogurt

maso-ryby: Maso a ryby
  🥩 maso masa steak hověz vepř svíčkov řízek řízk
  🍖 maso masa žebír žebr kýta kýty pečín
  🍗 kuře kuřec drůbež stehn
  🐟 ryba ryby rybičk losos kapr filé
  🦐 krevet mořsk
  🦀 kraba kraby krabím mořsk
  🦑 olihe olihn kalamár mořsk
  🐙 chobotnic mořsk
  🦞 humr langust mořsk
  🦪 ústřic mušl slávk mořsk

prilohy-suroviny: Přílohy a suroviny
  🍚 rýž rizot příloh
  🍙 rýž japonsk
  🥔 brambor zemák příloh
  🥕 mrkev mrkv karotk zelenin
  🌽 kukuřic zelenin
  🍅 rajč rajsk zelenin
  🧅 cibul zelenin
  🧄 česnek česnk česneč zelenin
  🌶️ paprik papričk chilli čili pálív
  🥬 salát zelí kapust špenát zelenin
  🥦 brokolic květák zelenin
  🍄 houb žampion hřib smaženic
  🥑 avokád guacamol
  🥜 ořech oříš arašíd burák
  🫘 fazol čočk luštěnin hrách
  🫒 oliv olej
  🥫 konzerv plechov

ovoce: Ovoce
  🍎 jablk jabk ovoc
  🍌 banán ovoc
  🍇 hrozen hrozn víno ovoc
  🍓 jahod ovoc
  🫐 borův malin ostružin ovoc
  🍉 meloun ovoc
  🍊 pomeranč mandarin citrus ovoc
  🍋 citron limet citrus ovoc
  🍐 hruš ovoc
  🍑 broskev broskv meruň švest ovoc
  🍒 třeš višn višeň ovoc
  🥝 kiwi kivi ovoc
  🍍 ananas ovoc
  🥭 mango ovoc
  🥥 kokos ovoc

sladke: Sladké a pečení
  🍰 dort koláč zákus buchta buchty bábov dezert
  🎂 dort narozenin oslav
  🧁 muffin mafin dortík
  🍪 sušenk sušenek keks cukrov perník
  🍩 koblih koblíž donut
  🍫 čokolád kaka
  🍬 bonbon cukrátk
  🍭 lízát
  🍦 zmrzlin nanuk
  🍨 zmrzlin pohár dezert
  🍧 sorbet tříšť zmrzlin
  🥧 koláč jablečn závin štrúdl
  🍮 pudink karamel dezert
  🍯 med včel
  🍡 mochi knedlík japonsk

napoje: Nápoje
  ☕ káv kafe espres
  🍵 čaj matcha bylin
  🧃 džus mošt ovocn nápoj
  🥤 limonád smoothie cola kofol nápoj
  🧋 bubble tapiok čaj
  🧉 maté čaj
  🍺 piv
  🍻 piv přípit
  🍷 vín svařák svařen
  🥂 přípit šampaňsk sekt prosecc
  🍸 koktejl martini drink
  🍹 koktejl mojit míchan nápoj
  🥃 whisk rum panák likér
  🍾 šampaňsk sekt láhev lahv
  🧊 led kostk mraž
  🍶 saké
  🍼 lahvič kojen mimin mlék

svatky-stolovani: Sváteční stůl
  🦃 krocan krůt
  🎄 vánoc vánoč štědr advent
  🎃 dýn halloween
  🥳 oslav párty narozenin
  🎁 dárek dárk narozenin vánoc
  💐 kytic kytk květin
  🕯️ svíčka svíčky svíček svícen advent
`);
