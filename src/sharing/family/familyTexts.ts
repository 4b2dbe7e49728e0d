import type { Family, FamilyInvite, FamilyMember } from "../../sync/calls/families";
import { counted } from "../../utils/counted";
import { formatDayMonth } from "../../utils/czechFormats";

export const familyEmoji = "\u{1F468}\u200D\u{1F469}\u200D\u{1F467}";

export const familyTexts = {
  signedOutTitle: "Rodina potřebuje účet",
  signedOutHint: "Přihlas se a pozvi blízké ke společným seznamům.",
  loadFailed: "Rodiny se nepovedlo načíst",
  nameMissing: "Zadej název rodiny",
  sampleName: "Novákovi",
  sampleCode: "ABCD-EFGH",
  sampleEmail: "jmeno@example.cz",
};

export const joinedText = (familyName = "") =>
  ["Jsi v rodině", familyName, familyEmoji].filter(Boolean).join(" ");

export const memberCountText = ({ members, memberLimit }: Family) =>
  `${members.length} z ${memberLimit} členů`;

export const familyLimitText = (familyLimit: number) =>
  `Víc než ${familyLimit} rodin naráz mít nejde. Když chceš další, nejdřív některou opusť.`;

export const validUntilText = ({ expiresAt }: FamilyInvite) =>
  `platí do ${formatDayMonth(expiresAt, true)}`;

export function expiresInText({ expiresAt }: FamilyInvite, now: number): string {
  const days = Math.round((Date.parse(expiresAt) - now) / 86_400_000);
  return `vyprší za ${counted(Math.max(days || 1, 1), "den", "dny", "dní")}`;
}

/** Texts of the confirm dialogs. */
export const familyConfirmations = {
  cancelInvite: ({ email, code }: FamilyInvite) => ({
    title: "Zrušit pozvánku",
    text: `Opravdu zrušit pozvánku ${email ?? code}?`,
  }),
  removeMember: ({ name }: FamilyMember) => ({
    title: "Odebrat člena",
    text: `Odebrat ${name} z rodiny? Položky, které přidal/a, ve sdílených seznamech zůstanou.`,
  }),
  /** The founder can only dissolve the family. */
  quit: ({ name, isOwner }: Family) =>
    isOwner
      ? {
          title: "Zrušit rodinu",
          text: `Zrušit rodinu ${name}? Členům se sdílené seznamy přestanou zobrazovat.`,
        }
      : {
          title: "Opustit rodinu",
          text: `Opustit rodinu ${name}? Sdílené seznamy se ti přestanou zobrazovat.`,
        },
};
