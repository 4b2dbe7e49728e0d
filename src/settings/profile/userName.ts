export const maxUserNameLength = 32;

const reservedUserNames = new Set([
  "zelvio",
  "zel-vio",
  "zel_vio",
  "admin",
  "administrator",
  "root",
  "system",
  "support",
  "podpora",
  "help",
  "moderator",
  "official",
  "oficialni",
  "staff",
  "team",
  "info",
  "null",
  "undefined",
]);

/** Why a community user name can't be used; empty for a valid one. The local server applies it too. */
export function validateUserName(typed: string): string {
  const name = typed.trim();
  if (!name) return "Uživatelské jméno je povinné.";
  if (name.length < 3) return "Uživatelské jméno musí mít aspoň 3 znaky.";
  if (name.length > maxUserNameLength) return "Uživatelské jméno může mít nejvýš 32 znaků.";
  if (!/^[\w.-]+$/.test(name)) {
    return "Uživatelské jméno smí mít jen písmena a-z, číslice, tečku, podtržítko a pomlčku (bez mezer a diakritiky).";
  }
  return reservedUserNames.has(name.toLowerCase()) ? "Tohle jméno je rezervované. Zkus jiné." : "";
}
