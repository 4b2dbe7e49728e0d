import { Plus } from "lucide-react";
import { isCycleEntry } from "../../cycle/cycleEntries";
import { type CalendarEntry, entryColor } from "../../lists/dates/calendarEntry";
import { CheckButton } from "../../shell/ds/CheckButton";
import { Chip } from "../../shell/ds/chips";
import { currentCheckStage } from "../../state/checkStages";
import { useSettings } from "../../state/useSettings";
import { formatLongDate } from "../../utils/czechFormats";
import { entryKey, isListItemEntry } from "../entries/entryKinds";
import { entryTimeText } from "./calendarLayout";
import type { OnEntry } from "./parts";

interface CalendarDayPanelProps {
  picked: Date;
  events: readonly CalendarEntry[];
  onOpen: OnEntry;
  onToggle: OnEntry;
  onAdd: () => void;
}

export function CalendarDayPanel({
  picked,
  events,
  onOpen,
  onToggle,
  onAdd,
}: CalendarDayPanelProps) {
  const { prefs } = useSettings();
  return (
    <aside className="desk-calendar__panel" aria-label="Vybraný den" data-lenis-prevent>
      <p className="ds-muted">Vybraný den</p>
      <div key={Number(picked)} className="ds-rows">
        <h2 className="ds-title desk-calendar-fade">{formatLongDate(picked)}</h2>
        {events.map((entry, index) => {
          const isItem = isListItemEntry(entry);
          const stage = isItem && currentCheckStage(entry, prefs);
          const facts = [
            entryTimeText(entry) ?? "Celý den",
            !isCycleEntry(entry) && entry.listName,
          ];
          return (
            <div
              key={entryKey(entry)}
              className={`ds-row desk-calendar-fade ${entry.checked ? "is-done" : ""}`}
              style={{ "--dot": entryColor(entry), "--delay": `${Math.min(index, 8) * 50}ms` }}
            >
              <i />
              <button type="button" className="ds-row__name" onClick={() => onOpen(entry)}>
                <span className="desk-event-name">{entry.name}</span>
                <small>{facts.filter(Boolean).join(" · ")}</small>
                {stage && <Chip>{[stage.icon, stage.name].filter(Boolean).join(" ")}</Chip>}
              </button>
              {isItem && (
                <CheckButton
                  done={Boolean(entry.checked)}
                  label={`Hotovo: ${entry.name}`}
                  size={16}
                  onClick={() => onToggle(entry)}
                />
              )}
            </div>
          );
        })}
      </div>
      {!events.length && <p className="ds-muted">Žádné termíny.</p>}
      <button type="button" className="ds-button ds-button--large" onClick={onAdd}>
        <Plus /> Přidat úkol na tento den
      </button>
    </aside>
  );
}
