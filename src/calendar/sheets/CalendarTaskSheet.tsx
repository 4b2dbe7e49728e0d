/*
 * Collects a new calendar task for one day or for several and hands it to the parent as a draft.
 * Three states feed the draft: the item form, a range for a single day, and one shared time for
 * several days. Day, time, hints and labels are derived from them on each render. The submit
 * button and the guard against unsaved changes go through the same `submit`, whose result tells
 * whether the task was accepted. Picking more days or moving to the phone calendar hands the
 * current input over instead of saving it.
 */
import { useState } from "react";
import { calendarListName } from "../../lists/dates/calendarEntry";
import {
  normalizeOccurRange,
  occurRangeForDay,
  occurRangeStart,
} from "../../lists/dates/occurRange";
import { FormRow } from "../../lists/editor/FormRow";
import "../../lists/editor/ItemEditor.css";
import { formOfItem, type ItemForm } from "../../lists/editor/itemForm";
import { PhotosField } from "../../photos/PhotosField";
import { usePhotoDraft } from "../../photos/usePhotoDraft";
import { FormFooter } from "../../shell/sheets/FormFooter";
import { OverlaySheet } from "../../shell/sheets/OverlaySheet";
import { useUnsavedChangesGuard } from "../../shell/sheets/useUnsavedChangesGuard";
import { showToast } from "../../state/toast";
import { formatDayCount } from "../../utils/czechDayCounts";
import { formatDayMonth, formatLongWeekdayDate } from "../../utils/czechFormats";
import { toLocalDateInput } from "../../utils/localTime";
import {
  type CalendarTaskDraft,
  taskDraftAtTime,
  taskDraftExtras,
  taskDraftInRange,
  unsavedTaskText,
} from "../tasks/taskDraft";
import { OccurRangeFields } from "./OccurRangeFields";
import "./sheets.css";
import type { DeviceEventDraft } from "../phone/DeviceEventSheet";
import { TaskExtras } from "./TaskExtras";

interface CalendarTaskSheetProps {
  /** One day gets a range; several get one optional time. */
  dates: readonly Date[];
  /**
   * Read only when the sheet mounts, to fill the form, the range and the time. Later changes of
   * this prop have no effect on them.
   */
  initial: CalendarTaskDraft;
  /** Whether the task goes into the list of its month, which the hint then names. */
  intoMonthList: boolean;
  onClose: () => void;
  /** False when the task was refused. */
  onSubmit: (days: readonly Date[], draft: CalendarTaskDraft) => boolean;
  /** Goes on to picking more days in the calendar. */
  onMultiPick: (days: readonly Date[], draft: CalendarTaskDraft) => void;
  /**
   * When it is left out, the row for the phone calendar is not shown. The row is also hidden for
   * several days, because the event carries a single range. That range is normalised first, since
   * the end may still lie before the start while it is edited.
   */
  onPhoneCalendar?: (event: DeviceEventDraft) => void;
}

export function CalendarTaskSheet(props: CalendarTaskSheetProps) {
  const { dates, initial, intoMonthList, onClose, onSubmit, onMultiPick, onPhoneCalendar } = props;
  // The default covers an empty `dates`, which is then treated as a single day, today.
  const [firstDate = new Date()] = dates;
  // Has no setter on purpose of its use below: it stays the untouched form that the current one is
  // compared with to detect unsaved changes.
  const [start] = useState(() => formOfItem(initial));
  const [form, setForm] = useState(start);
  const [range, setRange] = useState(() => occurRangeForDay(firstDate, initial.time));
  // The shared time lives outside `range`, because a range describes one day's task only. Both
  // start from the time of the draft, and `several` decides which one counts.
  const [timeOfDays, setTimeOfDays] = useState(initial.time);
  const [expanded, setExpanded] = useState(false);
  // Updates from the latest form, not from the one of this render. A callback kept from an older
  // render, such as one reporting photos, therefore does not undo what was typed since.
  const edit = (change: Partial<ItemForm>) => setForm((last) => ({ ...last, ...change }));
  const photos = usePhotoDraft({
    photos: form.photos,
    onChange: (photos) => edit({ photos }),
    name: "[CalendarTaskSheet]",
  });

  const several = dates.length > 1;
  // For a single day the range decides, so changing "Od" also changes the day in the subtitle and
  // in the submit. The picked day is the fallback when the range gives no start.
  const firstDay = several ? firstDate : (occurRangeStart(range) ?? firstDate);
  const days = several ? dates : [firstDay];
  // An empty string means the whole day. A range from 14:00 gives "14:00", and the same range
  // switched to all day gives "".
  const time = several ? timeOfDays : range.allDay ? "" : range.fromTime;
  const name = form.name.trim();
  // Photos are counted separately because `taskDraftExtras` leaves them out. The result only
  // changes the label of the collapsed row, so that filled fields are not forgotten.
  const hasExtras = Object.keys(taskDraftExtras(form)).length + form.photos.length > 0;
  // Days of one month share a list name, so 2 and 3 April leave one entry and the hint can name
  // it. 30 April and 2 May leave two, and the hint then names none.
  const monthLists = [...new Set(days.map(calendarListName))];
  const dayList = days.map((day) => formatDayMonth(day, true)).join(", ");

  const submit = () => {
    // The footer gets the same condition, but the guard calls this function directly, so the check
    // is needed here too. False reports that nothing was added.
    if (!name || photos.busy) return false;
    // Several days take only the shared time, without photos or an end. A single day also takes
    // the end, the all-day flag and the photos from its range and form.
    const draft = several ? taskDraftAtTime(form, time) : taskDraftInRange(form, range).draft;
    return onSubmit(days, draft);
  };
  // The forms are compared as JSON, by content and not by identity, so text that was typed and
  // deleted again does not count as a change.
  const mayClose = useUnsavedChangesGuard({
    text: unsavedTaskText,
    save: "Přidat",
    isChanged: JSON.stringify(form) !== JSON.stringify(start),
    // Unlike the footer button, this can run with a blank name. The toast then says why, and
    // `submit` returns false.
    onSave: () => {
      if (!name) showToast("Zadej název úkolu");
      return submit();
    },
    onLeave: onClose,
  });

  return (
    <OverlaySheet
      title={several ? "Úkol na vybrané dny" : "Nový úkol"}
      subtitle={
        several ? `${formatDayCount(days.length)}: ${dayList}` : formatLongWeekdayDate(firstDay)
      }
      onClose={onClose}
      canClose={mayClose}
      expansion={{
        expanded,
        onChange: setExpanded,
        label: expanded ? "Zmenšit zadání úkolu" : "Roztáhnout a doplnit další údaje",
      }}
    >
      <form
        className="cal-form"
        noValidate
        onSubmit={(event) => {
          event.preventDefault();
          // React bubbles the submit of a picker's own form through its portal.
          if (event.target === event.currentTarget) submit();
        }}
      >
        <input
          className="field item-name-field"
          placeholder="Co je potřeba udělat…"
          aria-label="Název úkolu"
          maxLength={80}
          autoComplete="off"
          enterKeyHint="done"
          data-autofocus
          value={form.name}
          onChange={({ target }) => edit({ name: target.value })}
        />
        {several ? (
          <label>
            <span className="field-label">Čas úkolu</span>
            <input
              type="time"
              className="field"
              value={time}
              onChange={({ target }) => setTimeOfDays(target.value)}
            />
          </label>
        ) : (
          <OccurRangeFields label="Termín úkolu" range={range} onChange={setRange} />
        )}
        <p className="cal-form__hint">
          {timeHint(several, time)}
          {intoMonthList && monthLists.length === 1 && ` Založí se v košíku „${monthLists[0]}".`}
        </p>
        {expanded && (
          <TaskExtras
            // The reminder and the countdown read the start from the form.
            form={{ ...form, occurAtLocal: `${toLocalDateInput(firstDay)}T${time || "00:00"}` }}
            edit={edit}
            photos={
              !several && (
                <PhotosField
                  photos={form.photos}
                  srcById={photos.srcById}
                  busy={photos.busy}
                  onAdd={photos.add}
                  onChange={(photos) => edit({ photos })}
                />
              )
            }
          />
        )}
        <div className="pane row-group cal-form__group">
          {!expanded && (
            <FormRow
              icon={<span aria-hidden>⋯</span>}
              label={hasExtras ? "Další údaje (doplněno)" : "Další údaje"}
              onPress={() => setExpanded(true)}
            />
          )}
          <FormRow
            icon={<span aria-hidden>📅</span>}
            label="Na víc dnů…"
            disabled={!name}
            onPress={() => onMultiPick(days, taskDraftAtTime(form, time))}
          />
          {onPhoneCalendar && !several && (
            <FormRow
              icon={<span aria-hidden>📱</span>}
              label="Do kalendáře telefonu…"
              disabled={!name}
              onPress={() => onPhoneCalendar({ name, range: normalizeOccurRange(range) })}
            />
          )}
        </div>
        <FormFooter
          submitLabel={several ? `Přidat na ${formatDayCount(days.length)}` : "Přidat"}
          submitDisabled={!name || photos.busy}
          onCancel={onClose}
        />
      </form>
    </OverlaySheet>
  );
}

/**
 * Chooses the hint by the number of days and by whether a time is set. For a single day an empty
 * time comes from the all-day switch, for several from an empty time field.
 */
function timeHint(several: boolean, time: string): string {
  if (several)
    return time ? "Úkol bude v kalendáři v tuto hodinu." : "Bez času = úkol na celý den.";
  return time ? "Úkol bude v kalendáři od–do." : "Uloží se jen dny od–do.";
}
