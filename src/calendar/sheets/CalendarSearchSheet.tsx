/*
 * Edits a private copy of the calendar search and hands it over only on submit. The copy starts
 * from the active search, or from an empty one, and every field merges its change into it.
 * Submitting applies the filter when it has a text or a date limit and clears the search
 * otherwise. The submit handler does not call `onClose`, and closing passes no filter on.
 */
import { useState } from "react";
import type { CalendarSearchFilter } from "../../lists/dates/calendarEntry";
import { SwitchRow } from "../../shell/controls/SettingsRow";
import { OverlaySheet } from "../../shell/sheets/OverlaySheet";
import { lastInputDay } from "../../utils/localTime";
import "./sheets.css";

interface CalendarSearchSheetProps {
  /** The active search. */
  value: CalendarSearchFilter | null;
  onApply: (filter: CalendarSearchFilter) => void;
  onClear: () => void;
  onClose: () => void;
}

/**
 * Gives every input a string from the first render, so the fields are controlled even without an
 * active search.
 */
const noSearch: CalendarSearchFilter = { text: "", inDetail: false, from: "", to: "" };

export function CalendarSearchSheet(props: CalendarSearchSheetProps) {
  const { value, onApply, onClear, onClose } = props;
  // `value` is read on the first render only. A search that changes while the sheet stays mounted
  // does not reach the fields.
  const [filter, setFilter] = useState(value ?? noSearch);
  const { inDetail, from, to } = filter;
  // Merges into the filter of this render, so two calls within one event would keep only the
  // second change.
  const edit = (change: Partial<CalendarSearchFilter>) => setFilter({ ...filter, ...change });

  return (
    <OverlaySheet
      title="Hledat v kalendáři"
      subtitle="Najdi konkrétní položku podle textu nebo data"
      onClose={onClose}
    >
      <form
        className="cal-form"
        onSubmit={(event) => {
          event.preventDefault();
          const text = filter.text.trim();
          // `inDetail` alone is no search. Text "  " with no dates trims to "" and clears, while "
          // " with a `from` day is applied with an empty text.
          if (text || from || to) onApply({ ...filter, text });
          else onClear();
        }}
      >
        <input
          type="search"
          className="field"
          placeholder="Hledaný text"
          aria-label="Hledaný text"
          enterKeyHint="search"
          data-autofocus
          value={filter.text}
          onChange={({ target }) => edit({ text: target.value })}
        />
        <div className="pane cal-form__group">
          <SwitchRow
            icon="🔍"
            label="Hledat i v detailu"
            hint={inDetail ? "Název, poznámka i adresa místa" : "Jen v názvu položky"}
            on={inDetail}
            onToggle={() => edit({ inDetail: !inDetail })}
          />
        </div>
        <div className="cal-form__pair">
          <label>
            <span className="field-label">Od</span>
            <input
              type="date"
              className="field"
              aria-label="Datum od"
              max={to || lastInputDay}
              value={from}
              onChange={({ target }) => edit({ from: target.value })}
            />
          </label>
          <label>
            <span className="field-label">Do</span>
            <input
              type="date"
              className="field"
              aria-label="Datum do"
              min={from || undefined}
              max={lastInputDay}
              value={to}
              onChange={({ target }) => edit({ to: target.value })}
            />
          </label>
        </div>
        <div className="sheet-foot">
          <button type="button" className="btn" disabled={!value} onClick={onClear}>
            Zrušit hledání
          </button>
          <button type="submit" className="btn btn--primary">
            Hledat
          </button>
        </div>
      </form>
    </OverlaySheet>
  );
}
