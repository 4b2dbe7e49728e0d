import type { ReactNode } from "react";

/** What a file of the gallery exports: a heading, and what to render below it. */
export type Pieces = Record<string, () => ReactNode>;

type PieceFiles = Record<string, { pieces: Pieces }>;

function inOrder(files: PieceFiles): [name: string, Piece: () => ReactNode][] {
  return Object.values(files).flatMap(({ pieces }) => Object.entries(pieces));
}

/** For the phone and the classic desktop. */
export const sharedPieces = inOrder(import.meta.glob("./shared/*.tsx", { eager: true }));

export const desktopV2Pieces = inOrder(import.meta.glob("./desktop-v2/*.tsx", { eager: true }));
