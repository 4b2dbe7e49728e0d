/*
 * Shows map symbols in sections and reports the code of a clicked one at once, without a
 * confirming step. Three views exclude each other: a search replaces everything with one flat
 * grid, a chosen group shows just its symbols, and otherwise the suggestion and the recent symbols
 * precede all groups. The search text and the group live here, while the chosen value belongs to
 * the caller, so a click is marked only when the caller passes the new value back.
 */
import { useRef, useState } from "react";
import { PlusIcon } from "../shell/icons";
import type { MapSymbol } from "../state/types";
import "./MapSymbolPicker.css";
import { searchSymbols, symbolPickerGroups } from "./symbolPickerGroups";

export interface MapSymbolPickerProps {
  /** Built-in and custom. */
  symbols: readonly MapSymbol[];
  /**
   * Passed on to build the groups; codes are looked up in symbols instead, so a custom symbol has
   * to be in both.
   */
  custom: readonly MapSymbol[];
  value?: string | null;
  /**
   * The code of a symbol; it gets a section of its own, above the recent ones.
   */
  suggested?: string | null;
  /** Newest first. */
  recent?: readonly string[];
  onPick: (code: string) => void;
  /**
   * Without it, the button for a new category isn't drawn.
   */
  onCreateCustom?: () => void;
}

/** A searchable grid of place symbols. In a flex column, only the grid scrolls. */
export function MapSymbolPicker(props: MapSymbolPickerProps) {
  const { symbols, custom, value, suggested, recent = [], onPick, onCreateCustom } = props;
  const [text, setText] = useState("");
  // Null stands for the pill "Vše". The choice outlasts a search, so clearing the text returns to
  // the same group.
  const [groupId, setGroupId] = useState<string | null>(null);
  const input = useRef<HTMLInputElement>(null);

  const groups = symbolPickerGroups(custom);
  // Null means that there is no search, and an empty array that nothing matches; the rendering
  // below relies on the difference. Text of mere spaces isn't a search.
  const found = text.trim() ? searchSymbols(groups, text) : null;
  // Turns codes into symbols in the same order. A missing or unknown code yields an empty array,
  // which flatMap drops: of a known code, null and a code that isn't in symbols, only the first
  // leaves a symbol.
  const symbolsOf = (codes: readonly (string | null | undefined)[]) =>
    codes.flatMap((code) => symbols.find((symbol) => symbol.code === code) ?? []);
  // Leaves out what is already prominent. With "a" suggested, "b" chosen and "b", "a", "c" recent,
  // only "c" remains.
  const otherRecent = recent.filter((code) => code !== suggested && code !== value);
  // Empty sections are dropped only in the view of everything, so that no heading stands alone
  // there, for example when nothing is suggested. The section names serve as React keys and have
  // to be unique.
  const sections = groupId
    ? groups.filter(({ id }) => id === groupId)
    : [
        { name: "Navrženo podle místa", symbols: symbolsOf([suggested]) },
        { name: "Naposledy použité", symbols: symbolsOf(otherRecent) },
        ...groups,
      ].filter((section) => section.symbols.length);

  // Shared by the search results and the sections. The same symbol may appear in several sections,
  // each time pressed if it is the chosen one.
  const grid = (shown: readonly MapSymbol[]) => (
    <div className="symbol-picker__grid">
      {shown.map(({ code, label, emoji, color }) => (
        <button
          key={code}
          type="button"
          title={label}
          aria-pressed={code === value}
          style={{ "--dot": color }}
          onClick={() => onPick(code)}
        >
          <span className="symbol-picker__emoji" aria-hidden>
            {emoji}
          </span>
          {label}
        </button>
      ))}
    </div>
  );

  // Clicking the active pill sets the group back to null. The key on the sections' container
  // changes with the group and when a search starts or ends, so React builds a new element and the
  // scroll position starts at the top; further typing keeps the key "found" and the element.
  return (
    <div className="symbol-picker">
      <div className="symbol-picker__search">
        <input
          ref={input}
          type="search"
          className="field"
          placeholder="Hledat symbol…"
          aria-label="Hledat symbol"
          autoComplete="off"
          value={text}
          onChange={({ target }) => setText(target.value)}
          // Enter in the search must not submit a form around the picker.
          onKeyDown={(event) => event.key === "Enter" && event.preventDefault()}
        />
        {text && (
          <button
            type="button"
            className="icon-btn"
            aria-label="Smazat hledání"
            onClick={() => {
              setText("");
              // Clearing the text removes the very button that was clicked, so the focus is moved
              // to the field explicitly; otherwise it would be lost.
              input.current?.focus();
            }}
          >
            ✕
          </button>
        )}
      </div>
      {!found && (
        <div className="pill-row" role="group" aria-label="Skupiny symbolů">
          {[{ id: null, name: "Vše" }, ...groups].map(({ id, name }) => (
            <button
              key={name}
              type="button"
              className="pill"
              aria-pressed={id === groupId}
              onClick={() => setGroupId(id === groupId ? null : id)}
            >
              {name}
            </button>
          ))}
        </div>
      )}
      <div key={found ? "found" : groupId} className="symbol-picker__sections">
        {found?.length === 0 && (
          <p className="symbol-picker__nothing">Nic takového tu není — zkus jiné slovo.</p>
        )}
        {found
          ? grid(found)
          : sections.map((section) => (
              <section key={section.name}>
                <h3 className="field-label">{section.name}</h3>
                {grid(section.symbols)}
              </section>
            ))}
      </div>
      {onCreateCustom && (
        <button type="button" className="btn btn--text" onClick={onCreateCustom}>
          <PlusIcon />
          Nová kategorie
        </button>
      )}
    </div>
  );
}
