/*
 * Shows the shared controls in their different looks: buttons, pills, ratings, inline actions,
 * form fields and setting rows. Most of it is fixed markup with the app's class names, or a
 * component with constant props. LiveToggle and LiveStars are small wrappers that hold the state
 * which Toggle and StarRating expect from a parent, so those samples respond to a press.
 */
import { type ComponentProps, useState } from "react";
import { EmptyState } from "../../../src/shell/controls/EmptyState";
import { InlineActions } from "../../../src/shell/controls/InlineActions";
import { LoaderUI } from "../../../src/shell/controls/LoaderUI";
import { SpinnerIcon } from "../../../src/shell/controls/SpinnerIcon";
import { StarRating } from "../../../src/shell/controls/StarRating";
import { Toggle } from "../../../src/shell/controls/Toggle";
import {
  FolderPlusIcon,
  PencilIcon,
  SearchLineIcon,
  segmentIcons,
  TrashIcon,
} from "../../../src/shell/icons";
import type { Pieces } from "../pieces";

/**
 * The prop only seeds the state: a later change of it would not move the switch. Each use has its
 * own state, so the samples that start on and off are independent.
 */
function LiveToggle({ on: first }: { on: boolean }) {
  const [on, setOn] = useState(first);
  return <Toggle on={on} onToggle={setOn} ariaLabel="Automatické kategorie" />;
}

/**
 * Wraps a controlled StarRating, starting at 3 stars. The state also admits null, the value for no
 * rating.
 */
function LiveStars(props: ComponentProps<typeof StarRating>) {
  const [value, setValue] = useState<number | null>(3);
  // The props are spread first, so a value or onChange passed in loses to the state kept here,
  // while size and the rest get through.
  return <StarRating {...props} value={value} onChange={setValue} />;
}

/**
 * One array serves four InlineActions samples. The handlers are empty, so pressing an action
 * changes nothing in the gallery.
 */
const actions = [
  { key: "edit", label: "Upravit", icon: <PencilIcon />, onClick() {} },
  { key: "move", label: "Přesunout do složky", icon: <FolderPlusIcon />, onClick() {} },
  { key: "remove", label: "Odstranit", icon: <TrashIcon />, onClick() {} },
];

/**
 * The order of the keys is the order of the segments, and each key must also exist in
 * segmentIcons.
 */
const views = { list: "Seznam", map: "Mapa", calendar: "Kalendář" } as const;

export const pieces: Pieces = {
  // None of the plain buttons has a handler; in this piece only the two toggles keep state.
  Buttons: () => (
    <>
      <p className="gallery-line">
        <button type="button" className="btn btn--primary">
          Uložit
        </button>
        <button type="button" className="btn">
          Zrušit
        </button>
        <button type="button" className="btn btn--text">
          Zobrazit vše
        </button>
      </p>
      <p className="gallery-line">
        <button type="button" className="btn btn--primary" disabled>
          Přidat
        </button>
        <button type="button" className="btn btn--primary" aria-busy="true">
          <SpinnerIcon />
          Řadím…
        </button>
        <button type="button" className="btn btn--danger">
          Odstranit
        </button>
      </p>
      <p className="gallery-line">
        <button type="button" className="icon-btn icon-btn--plate" aria-label="Hledat">
          <SearchLineIcon />
        </button>
        <button type="button" className="icon-btn icon-btn--soft" aria-label="Nová složka">
          <FolderPlusIcon />
        </button>
        <button type="button" className="icon-btn" aria-pressed aria-label="Upravit">
          <PencilIcon />
        </button>
        <LiveToggle on />
        <LiveToggle on={false} />
      </p>
    </>
  ),
  Choices: () => (
    <>
      <div className="pill-row">
        <button type="button" className="pill is-active">
          <span className="emoji">✨</span> Vše
        </button>
        <button type="button" className="pill">
          <span className="emoji">🍞</span> Pečivo
        </button>
        <button type="button" className="pill">
          <span className="emoji">🍎</span> Ovoce a zelenina
        </button>
      </div>
      <div className="segmented">
        {Object.entries(views).map(([key, label]) => {
          // Object.entries types its keys as plain strings, so the cast restores the union of
          // "list", "map" and "calendar" needed for the lookup.
          const Icon = segmentIcons[key as keyof typeof views];
          // The active segment is fixed to "map", so "Mapa" stays highlighted whichever button is
          // pressed.
          return (
            <button
              key={key}
              type="button"
              className={key === "map" ? "button button-active" : "button"}
            >
              <span className="seg-label">
                <Icon className="seg-label-icon" />
                {label}
              </span>
            </button>
          );
        })}
      </div>
    </>
  ),
  // The first two ratings can be changed, each with its own state. The read-only ones have
  // constant values, which their labels repeat and must follow.
  StarRating: () => (
    <>
      <LiveStars />
      <p className="gallery-line">
        <LiveStars size="sm" />
        <StarRating value={4} readOnly size="sm" ariaLabel="Hodnocení 4 z 5" />
        <StarRating value={2} readOnly selectedOnly size="sm" ariaLabel="Hodnocení 2 z 5" />
      </p>
    </>
  ),
  InlineActions: () => (
    <>
      <p className="gallery-line">
        <InlineActions actions={actions} />
        <InlineActions actions={actions} toggle="3/11" />
        <InlineActions actions={actions} disabled />
      </p>
      <InlineActions actions={actions} alwaysOpen />
    </>
  ),
  EmptyState: () => (
    <EmptyState emoji="🧺" title="Žádné položky" hint="Přidej první přes tlačítko +" />
  ),
  // The label finds its input through the id "wrong", so that id has to stay unique on the page
  // that shows the pieces.
  Fields: () => (
    <>
      <input className="field" placeholder="Např. Velký nákup" aria-label="Název" />
      <label className="field-label" htmlFor="wrong">
        Název položky
      </label>
      <input className="field is-wrong" id="wrong" />
      <p className="field-error">Název je povinný.</p>
    </>
  ),
  "Setting rows": () => (
    <ul className="pane row-group">
      <li className="set-row">
        <div className="set-head">
          <span className="set-icon">🗂️</span>
          <span className="set-text">
            <span className="set-label">Automatické kategorie</span>
            <span className="set-hint">Nové položky se samy zařadí do správné kategorie</span>
          </span>
          <LiveToggle on />
        </div>
      </li>
      <li className="set-row is-danger">
        <button type="button" className="set-head">
          <span className="set-icon">
            <TrashIcon />
          </span>
          <span className="set-text">
            <span className="set-label">Odstranit všechny hotové košíky</span>
          </span>
        </button>
      </li>
    </ul>
  ),
  LoaderUI: () => <LoaderUI />,
};
