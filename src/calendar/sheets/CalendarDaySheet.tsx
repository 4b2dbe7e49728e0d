import { useState } from "react";
import { isCycleEntry } from "../../cycle/cycleEntries";
import { useMenstrualCycle } from "../../cycle/useMenstrualCycle";
import type { CalendarEntry } from "../../lists/dates/calendarEntry";
import { RowLead } from "../../lists/rows/rowParts";
import { PlusIcon } from "../../shell/icons";
import { OverlaySheet } from "../../shell/sheets/OverlaySheet";
import { basketId } from "../../state/listConstants";
import { displayQty } from "../../state/quantities";
import { startOfDay } from "../../utils/calendarDays";
import { capitalize } from "../../utils/capitalize";
import { formatLongWeekdayDate } from "../../utils/czechFormats";
import { toLocalDateInput } from "../../utils/localTime";
import { entryListText, entryTimeLabel } from "../board/displayRules";
import { type EntryActions, EntryRow } from "../board/EntryRow";
import { entryKey, isListItemEntry } from "../entries/entryKinds";
import { DayCycleSection } from "./DayCycleSection";
import "./sheets.css";

interface CalendarDaySheetProps {
  date: Date;
  tasks: readonly CalendarEntry[];
  showListName: boolean;
  actions: EntryActions;
  onAddTask: () => void;
  onClose: () => void;
}

export function CalendarDaySheet(props: CalendarDaySheetProps) {
  const { date, tasks, showListName, actions, onAddTask, onClose } = props;
  const [expanded, setExpanded] = useState(false);
  const { isEnabled, getDayMap } = useMenstrualCycle();
  const cycleInfo = (isEnabled && getDayMap(date, date).get(toLocalDateInput(date))) || null;
  const canMark = isEnabled && date <= startOfDay();
  const showsCycle = cycleInfo !== null || canMark;
  const count = tasks.length;

  return (
    <OverlaySheet
      title={capitalize(formatLongWeekdayDate(date))}
      onClose={onClose}
      expansion={{
        expanded,
        onChange: setExpanded,
        label: expanded ? "Zmenšit okno dne" : "Roztáhnout okno dne na celou výšku",
      }}
    >
      {showsCycle && <DayCycleSection date={date} info={cycleInfo} canMark={canMark} />}
      <section className="day-sheet__tasks" aria-label="Úkoly dne">
        <div className="section-title">
          <h3>{count === 0 ? "Úkoly" : count === 1 ? "1 úkol" : `${count} úkolů`}</h3>
          <button
            type="button"
            className="icon-btn day-sheet__add"
            aria-label="Přidat úkol"
            title="Přidat úkol"
            onClick={onAddTask}
          >
            <PlusIcon />
          </button>
        </div>
        {count > 0 ? (
          <ul className="pane cal-rows">
            {tasks.map((entry) => (
              <DayTaskRow key={entryKey(entry)} {...{ entry, showListName, actions }} />
            ))}
          </ul>
        ) : (
          <p className="day-sheet__empty">
            {showsCycle
              ? "Na tento den zatím žádný nákup ani připomínka."
              : "Nic s termínem v tento den."}
          </p>
        )}
      </section>
    </OverlaySheet>
  );
}

interface DayTaskRowProps {
  entry: CalendarEntry;
  showListName: boolean;
  actions: EntryActions;
}

/** A tap ticks a list item and its icon opens it; other entries only open. */
function DayTaskRow({ entry, showListName, actions }: DayTaskRowProps) {
  const { name, checked } = entry;
  const isItem = isListItemEntry(entry);
  const listText = showListName ? entryListText(entry) : entry.listId === basketId && "Seznam";
  const meta = isCycleEntry(entry) ? [] : [entryTimeLabel(entry), displayQty(entry.qty), listText];
  const open = () => actions.open(entry);

  return (
    <EntryRow
      entry={entry}
      ticks={isItem}
      lead={
        isItem ? (
          <RowLead item={entry} onDetail={open} />
        ) : (
          <RowLead item={entry} icon={entry.listEmoji} />
        )
      }
      label={isItem ? `${checked ? "Odškrtnout" : "Zaškrtnout"} ${name}` : name}
      meta={
        meta.length > 0 && <span className="cal-list-name">{meta.filter(Boolean).join(" · ")}</span>
      }
      onPress={isItem ? () => actions.toggle(entry) : open}
      onShowInList={actions.showInList}
    />
  );
}
