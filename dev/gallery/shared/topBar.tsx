/*
 * Shows TopBar with headers from short to overlong, each bar fed through a jotai store of its own.
 */
import { createStore, Provider } from "jotai";
import { useState } from "react";
import { ListIcon } from "../../../src/lists/parts/ListIcon";
import { StarRating } from "../../../src/shell/controls/StarRating";
import { TopBar } from "../../../src/shell/frame/bars/TopBar";
import { MoreIcon, PencilIcon } from "../../../src/shell/icons";
import { type PageHeader, pageHeadersAtom } from "../../../src/shell/navigation/pageHeaders";
import type { Pieces } from "../pieces";

/**
 * TopBar takes no props here: its header comes from pageHeadersAtom. With one shared store, the
 * four samples would overwrite each other's entry under "/".
 */
function Bar(header: PageHeader) {
  // The initializer runs once for each mounted Bar, so the store survives later renders. For the
  // same reason, a header changed afterwards would not reach it.
  const [store] = useState(() => {
    const ownHeaders = createStore();
    ownHeaders.set(pageHeadersAtom, { "/": header });
    return ownHeaders;
  });
  return (
    <Provider store={store}>
      <TopBar />
    </Provider>
  );
}

/**
 * Does nothing when pressed; it only fills the handler props of the sample headers.
 */
const press = () => {};

export const pieces: Pieces = {
  TopBar: () => (
    <>
      <Bar title="Kategorie" subtitle="Jeden seznam pro vše" onBack={press} />
      <Bar
        title={
          <>
            <ListIcon /> Víkendový nákup
          </>
        }
        subtitle="14 položek · 486 Kč · 36% hotovo · sdíleno"
        onBack={press}
        extra={<StarRating value={4} size="sm" readOnly />}
        action={press}
        actionLabel="Menu seznamu"
        actionIcon={<MoreIcon />}
      />
      <Bar
        title={
          <>
            <ListIcon emoji="🎂" /> Oslava Toníkových pátých narozenin s celou školkou a sousedy z
            Lipové ulice
          </>
        }
        subtitle="Nejnepravděpodobnější obhospodařovávání · 114 položek · 12 486 Kč · 36% hotovo"
        onBack={press}
        extra={
          <button type="button" className="icon-btn" aria-label="Upravit">
            <PencilIcon />
          </button>
        }
        action={press}
      />
      <Bar title="Obchody" action={press} actionLabel="Přidat obchod" />
    </>
  ),
};
