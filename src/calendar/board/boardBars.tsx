/*
 * Holds the controls around the calendar board: view tabs, period navigation, search, and the bars
 * for picking days and copying a task. The components keep no state; they render from props and
 * report taps through callbacks, so the parent owns the view, date, search and picks. The picking
 * and copying bars share `PickStatus` and a `count` of picked slots, and with a count of 0 the
 * placing buttons are disabled.
 */
import type { CalendarSearchFilter } from "../../lists/dates/calendarEntry";
import { selectByArrowKeys } from "../../shell/controls/selectByArrowKeys";
import {
  ChevronLeftLineIcon,
  ChevronRightIcon,
  CloseIcon,
  SearchLineIcon,
} from "../../shell/icons";
import { isToday, toLocalDate } from "../../utils/calendarDays";
import { formatTaskCount } from "../../utils/czechDayCounts";
import { formatDate } from "../../utils/czechFormats";
import {
  boardNavLabel,
  type CalendarViewId,
  calendarViews,
  type PeriodView,
} from "./calendarViews";

interface ViewTabsProps {
  view: CalendarViewId;
  onChange: (view: CalendarViewId) => void;
}

/**
 * Only the active tab is in the tab order; the others have a `tabIndex` of -1 and are left to
 * `selectByArrowKeys`. A click on the active tab doesn't call `onChange`.
 */
export function ViewTabs({ view, onChange }: ViewTabsProps) {
  return (
    <div
      className="segmented cal-views"
      role="tablist"
      aria-label="Pohled kalendáře"
      onKeyDown={selectByArrowKeys}
    >
      {calendarViews.map(({ id, label }) => (
        <button
          key={id}
          type="button"
          role="tab"
          className={id === view ? "button button-active" : "button"}
          aria-selected={id === view}
          tabIndex={id === view ? 0 : -1}
          onClick={() => id !== view && onChange(id)}
        >
          {label}
        </button>
      ))}
    </div>
  );
}

interface BoardNavBarProps {
  /**
   * The list view is excluded by the type, as it has no period to label or step through.
   */
  view: PeriodView;
  date: Date;
  /**
   * Called with -1 for the previous period and 1 for the next, in units of the current view.
   */
  onStep: (by: number) => void;
  onToday: () => void;
}

export function BoardNavBar({ view, date, onStep, onToday }: BoardNavBarProps) {
  // True just in the day view. A week, month or year that contains today keeps the "Dnes" button,
  // since its date may still be another day.
  const showsToday = view === "day" && isToday(date);
  return (
    <div className="cal-nav">
      <button type="button" className="icon-btn" aria-label="Předchozí" onClick={() => onStep(-1)}>
        <ChevronLeftLineIcon />
      </button>
      <h2 className={showsToday ? "is-today" : undefined} data-view={view} aria-live="polite">
        {boardNavLabel(view, date)}
      </h2>
      {!showsToday && (
        <button type="button" className="btn btn--small" onClick={onToday}>
          Dnes
        </button>
      )}
      <button type="button" className="icon-btn" aria-label="Další" onClick={() => onStep(1)}>
        <ChevronRightIcon />
      </button>
    </div>
  );
}

function searchSummary({ text, from, to }: CalendarSearchFilter): string {
  // A bound that formats to nothing is written as "…", so a search with just a start reads as that
  // date, a dash and "…".
  const range = [from, to].map((day) => formatDate(toLocalDate(day)) || "…").join(" – ");
  // Without either bound the range would be two ellipses, so it is dropped and the text stands
  // alone. With just a range, no separator is left in front.
  return [text && `„${text}"`, (from || to) && range].filter(Boolean).join(" · ");
}

interface SearchToolsProps {
  /**
   * Null means that no search is active. The large search button then shows its label; otherwise
   * it shrinks to an icon beside the chip.
   */
  search: CalendarSearchFilter | null;
  onOpen: () => void;
  onClear: () => void;
}

/**
 * The chip's text and the search button both call `onOpen`, so an active search can be edited from
 * either; the cross calls `onClear`.
 */
export function SearchTools({ search, onOpen, onClear }: SearchToolsProps) {
  return (
    <div className="cal-tools">
      {search && (
        <div className="cal-tools__chip">
          <button type="button" onClick={onOpen}>
            {searchSummary(search)}
          </button>
          <button type="button" className="icon-btn" aria-label="Zrušit hledání" onClick={onClear}>
            <CloseIcon />
          </button>
        </div>
      )}
      <button
        type="button"
        className={search ? "icon-btn" : "cal-tools__search"}
        aria-label="Hledat v kalendáři"
        onClick={onOpen}
      >
        <SearchLineIcon />
        {!search && "Hledat v kalendáři"}
      </button>
    </div>
  );
}

interface PicksProps {
  name: string;
  /**
   * The number of picked slots, not days: two hours of one day count as 2.
   */
  count: number;
  onPlace: () => void;
  onCancel: () => void;
}

/**
 * Shown in place of the count while nothing is picked.
 */
const pickHint = "ťukni na dny a hodiny";

/** Always one line: a bar that changed its height would move the grid between two taps. */
function PickStatus({ name, text }: { name: string; text: string }) {
  return (
    <p role="status">
      <span className="cal-picking__name">„{name}</span>
      {`" · ${text}`}
    </p>
  );
}

/**
 * The count appears both in the status and on the button. At 0 they fall back to the hint and to
 * the plain "úkoly", and the button can't be pressed.
 */
export function PickingBar({ name, count, onPlace, onCancel }: PicksProps) {
  return (
    <div className="cal-picking">
      <PickStatus name={name} text={count ? formatTaskCount(count) : pickHint} />
      <button type="button" className="btn btn--small btn--text" onClick={onCancel}>
        Zrušit
      </button>
      <button
        type="button"
        className="btn btn--small btn--primary"
        disabled={!count}
        onClick={onPlace}
      >
        Založit {count ? formatTaskCount(count) : "úkoly"}
      </button>
    </div>
  );
}

/**
 * Has no buttons of its own; `CopyToolbar` carries the actions for copying.
 */
export function CopyInfo({ name, count }: Pick<PicksProps, "name" | "count">) {
  return (
    <div className="cal-picking">
      <PickStatus name={name} text={count ? `vybráno ${formatTaskCount(count)}` : pickHint} />
    </div>
  );
}

/** Takes the place of the bottom navigation, so it is the only way out of copying. */
export function CopyToolbar({ count, onPlace, onCancel }: Omit<PicksProps, "name">) {
  // Cancelling stays enabled at a count of 0, when adding is disabled, so there is a way out
  // before the first pick.
  return (
    <div className="cal-copy-bar" role="toolbar" aria-label="Kopírování úkolu">
      <button type="button" className="btn" onClick={onCancel}>
        Zrušit
      </button>
      <button type="button" className="btn btn--primary" disabled={!count} onClick={onPlace}>
        {count ? `Přidat ${formatTaskCount(count)}` : "Přidat"}
      </button>
    </div>
  );
}
