import type { CalendarEntry } from "../../lists/dates/calendarEntry";
import { type OccurRange, occurRangeForDay } from "../../lists/dates/occurRange";
import { isNativeApp } from "../../native/platform";
import { Select } from "../../shell/controls/rowControls";
import { OverlaySheet } from "../../shell/sheets/OverlaySheet";
import { useUnsavedChangesGuard } from "../../shell/sheets/useUnsavedChangesGuard";
import { OccurRangeFields } from "../sheets/OccurRangeFields";
import { calendarSourceName } from "./calendars";
import "./DeviceEventSheet.css";
import type { DeviceEntry } from "./deviceEntries";
import {
  deviceEventToRange,
  maxEventDescriptionLength,
  maxEventLocationLength,
} from "./eventFields";
import { eventFailureText, eventHint } from "./eventHints";
import { useDeviceEventEditor } from "./useDeviceEventEditor";

export interface DeviceEventDraft {
  name: string;
  range: OccurRange;
}

interface DeviceEventSheetProps {
  /** The phone row to edit. */
  item?: CalendarEntry & Partial<DeviceEntry>;
  /** What a new event starts with. */
  draft?: DeviceEventDraft;
  onClose: () => void;
}

export function DeviceEventSheet({ item, draft, onClose }: DeviceEventSheetProps) {
  const event = item?.deviceEvent;
  const isRemote = !isNativeApp();
  const initial = {
    title: (item ?? draft)?.name ?? "",
    range: event ? deviceEventToRange(event) : (draft?.range ?? occurRangeForDay(new Date())),
  };
  const editor = useDeviceEventEditor(event, initial, onClose);
  const { form, edit, calendars, isLocked, canEdit } = editor;
  const mayClose = useUnsavedChangesGuard({
    text: event
      ? "Událost má rozdělané změny. Uložit je před zavřením?"
      : "Nová událost má rozdělané údaje. Přidat ji před zavřením?",
    save: event ? "Uložit" : "Přidat",
    isChanged: editor.isChanged,
    onSave: editor.save,
    onLeave: onClose,
  });

  return (
    <OverlaySheet
      title={item ? "Událost z telefonu" : "Nová událost v telefonu"}
      subtitle={item ? `📅 ${item.listName}` : "Uloží se do kalendáře v telefonu"}
      onClose={onClose}
      canClose={mayClose}
    >
      <form
        className="device-event"
        aria-label="Událost z kalendáře telefonu"
        onSubmit={(submit) => {
          submit.preventDefault();
          editor.save();
        }}
      >
        <fieldset disabled={!canEdit}>
          <label className="device-event__field">
            <span aria-hidden="true">📝</span>
            <input
              className="field device-event__title"
              placeholder="Název události"
              aria-label="Název události"
              autoComplete="off"
              value={form.title}
              onChange={({ target }) => edit({ title: target.value })}
            />
          </label>
          <OccurRangeFields
            label="Termín události"
            range={form.range}
            disabled={!canEdit}
            onChange={(range) => edit({ range })}
          />
          {calendars && calendars.length > 0 && (
            <div className="device-event__field">
              <span aria-hidden="true">📅</span>
              <Select
                label="Kalendář v telefonu"
                options={calendars.map((calendar) => ({
                  value: calendar.id,
                  label: calendarSourceName(calendar),
                }))}
                value={form.calendarId}
                onChange={(calendarId) => edit({ calendarId })}
              />
            </div>
          )}
          <label className="device-event__field">
            <span aria-hidden="true">📍</span>
            <input
              className="field"
              placeholder="Místo"
              aria-label="Místo"
              autoComplete="off"
              maxLength={isRemote ? maxEventLocationLength : undefined}
              value={form.location}
              onChange={({ target }) => edit({ location: target.value })}
            />
          </label>
          <label className="device-event__field">
            <span aria-hidden="true">🗒️</span>
            <textarea
              className="field"
              placeholder="Poznámka"
              aria-label="Poznámka"
              rows={3}
              maxLength={isRemote ? maxEventDescriptionLength : undefined}
              disabled={event?.descriptionTruncated}
              value={form.description}
              onChange={({ target }) => edit({ description: target.value })}
            />
          </label>
        </fieldset>

        <p className="device-event__hint" role="status">
          {eventHint({ event, isRemote, calendars, calendarId: form.calendarId })}
          {editor.hasFailed && <strong> {eventFailureText(isRemote)}</strong>}
        </p>

        {event && !isLocked && (
          <button
            type="button"
            className="btn btn--danger"
            disabled={editor.isSaving}
            onClick={editor.remove}
          >
            <span aria-hidden="true">🗑️</span>
            Smazat událost
          </button>
        )}
        <div className="sheet-foot">
          <button type="button" className="btn" onClick={onClose}>
            {isLocked ? "Zavřít" : "Zrušit"}
          </button>
          {!isLocked && (
            <button type="submit" className="btn btn--primary" disabled={!editor.canSave}>
              {event ? "Uložit" : "Přidat"}
            </button>
          )}
        </div>
      </form>
    </OverlaySheet>
  );
}
