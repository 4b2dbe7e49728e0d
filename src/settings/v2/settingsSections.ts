import { atom } from "jotai";
import {
  Bell,
  Database,
  Keyboard,
  Lock,
  Palette,
  Shield,
  SlidersHorizontal,
  Sparkles,
  User,
} from "lucide-react";

export const settingsSections = [
  {
    group: "Účet",
    entries: [
      { id: "predvolby", label: "Předvolby", Icon: SlidersHorizontal },
      { id: "profil", label: "Profil", Icon: User },
      { id: "notifikace", label: "Notifikace", Icon: Bell },
      { id: "zabezpeceni", label: "Zabezpečení a přístup", Icon: Shield },
    ],
  },
  {
    group: "Aplikace",
    entries: [
      { id: "ai", label: "AI Asistent", Icon: Sparkles },
      { id: "vzhled", label: "Vzhled", Icon: Palette },
      { id: "zkratky", label: "Klávesové zkratky", Icon: Keyboard },
    ],
  },
  {
    group: "Data",
    entries: [
      { id: "lokalni", label: "Lokální režim", Icon: Lock },
      { id: "data", label: "Záloha a export", Icon: Database },
    ],
  },
] as const;

type SettingsSection = (typeof settingsSections)[number]["entries"][number];
export type SettingsSectionId = SettingsSection["id"];

export const settingsSectionAtom = atom<SettingsSectionId>("predvolby");

export function settingsSectionOf(id: SettingsSectionId): SettingsSection {
  const all = settingsSections.flatMap<SettingsSection>(({ entries }) => entries);
  return all.find((section) => section.id === id) ?? settingsSections[0].entries[0];
}
