/*
 * Shows ListIcon beside text at two font sizes, given an emoji or a list.
 */
import { ListIcon } from "../../../src/lists/parts/ListIcon";
import { explorerSource } from "../../../src/state/explorer";
import type { Pieces } from "../pieces";

export const pieces: Pieces = {
  // The size is set on the paragraph and inherited; it is also the React key, so no size may
  // repeat.
  ListIcon: () =>
    ["var(--font-size-m)", "var(--font-size-2xl)"].map((fontSize) => (
      <p key={fontSize} className="gallery-line" style={{ fontSize }}>
        <span>
          <ListIcon emoji="🍎" /> Ovoce
        </span>
        <span>
          <ListIcon emoji="🧺" /> Nákup
        </span>
        <span>
          <ListIcon list={{ source: explorerSource }} /> Výlety
        </span>
      </p>
    )),
};
