/** Tips of the profile page that the desktop-v2 settings show as tooltips too. */
export const accountTips = {
  cycle: "Otevře nastavení cyklu — pohlaví, délku, upozornění a deník.",
  biometrics:
    "Otevře nastavení na přihlašovacím serveru, kde si k účtu připojíš otisk prstu nebo obličej. Příště se pak přihlásíš bez psaní hesla.",
  twoFactor:
    "Zapne TOTP kód z authenticatoru (Google / Microsoft / Authy). Po heslu budeš zadávat ještě 6místný kód. Primárně pro Admin a na vyžádání.",
  deleteAccount:
    "Nevratně smaže účet i všechna data na serveru. Zakladateli rodiny se navíc zruší rodina a členům se sdílené seznamy přestanou zobrazovat.",
  localMode:
    "Otevře stránku, kde zapneš lokální režim u košíků, obchodů, mapových míst, receptů, hlasu i fotek. Data zůstanou jen v tomhle zařízení a ze serveru se smažou včetně sdílení. Účet zůstane přihlášený.",
};

/** The two paragraphs of the confirm dialog for deleting the account. */
export const deleteAccountWarning = [
  "Trvale smazat účet a všechna data ze serveru? Tato akce je nevratná.",
  "Zakladateli rodiny se zruší i rodina a členům se sdílené seznamy přestanou zobrazovat.",
];
