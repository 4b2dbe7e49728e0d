/*
 * Puts a heading and any given content into a Framework7 sheet with a backdrop.
 */
import { Sheet } from "framework7-react";
import type { ReactNode } from "react";

export function RigSheet({ title, children }: { title: string; children?: ReactNode }) {
  return (
    <Sheet backdrop>
      <h2>{title}</h2>
      {children}
    </Sheet>
  );
}
