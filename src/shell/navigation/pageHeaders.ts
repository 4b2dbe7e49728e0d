import { atom } from "jotai";
import type { ReactNode } from "react";

export interface PageHeader {
  title: ReactNode;
  subtitle?: ReactNode;
  onBack?: () => void;
  action?: () => void;
  actionLabel?: string;
  actionIcon?: ReactNode;
  extra?: ReactNode;
}

/** What each page shows in the top bar, by the path of its route. */
export const pageHeadersAtom = atom<Record<string, PageHeader>>({});
