import { useEffect, useEffectEvent, useState } from "react";
import type { OccurRange } from "../../lists/dates/occurRange";
import { deviceCalendar, type EventSpan, type EventTexts } from "../../native/deviceCalendar";
import { hapticTap } from "../../native/hapticTap";
import { askToChoose } from "../../shell/askToChoose";
import { askToConfirm } from "../../shell/askToConfirm";
import { changedEdits } from "../../shell/useEdits";
import { showToast } from "../../state/toast";
import { type PhoneCalendar, pickDefaultCalendar } from "./calendars";
import type { DeviceEventRef } from "./deviceEntries";
import { deviceEventEditor } from "./eventEditor";
import { editedEventTimes, rangeToDeviceEvent } from "./eventFields";
import { DeviceCalendarPermissionError } from "./permissions";

function askRecurringSpan(title: string) {
  return askToChoose<EventSpan>({ title, text: "Událost se opakuje." }, [
    { value: "this", label: "Jen tato událost", strong: true },
    { value: "following", label: "Tato a následující" },
    { value: "all", label: "Všechny události" },
  ]);
}

async function offerSystemSettings(): Promise<void> {
  const agreed = await askToConfirm({
    title: "Kalendář telefonu",
    text: "Zelvio potřebuje povolení ke kalendáři telefonu. Povolíš ho v nastavení aplikace.",
  });
  if (agreed) await deviceCalendar.openSettings().catch(() => {});
}

const trimmedTexts = ({ title, location, description }: EventTexts) => ({
  title: title.trim(),
  location: location.trim(),
  description: description.trim(),
});

/** The form of one phone event; without `event` a new one. `onDone` follows a successful write. */
export function useDeviceEventEditor(
  event: DeviceEventRef | undefined,
  initial: { title: string; range: OccurRange },
  onDone: () => void,
) {
  const editor = deviceEventEditor();
  const [form, setForm] = useState({ ...initial, location: "", description: "", calendarId: "" });
  // A new event comes with a typed name, which counts as unsaved.
  const [stored, setStored] = useState(event ? form : { ...form, title: "" });
  const [calendars, setCalendars] = useState<PhoneCalendar[] | null>(null);
  // A save writes every field. Before the read it would erase the event's place and note.
  const [isRead, setRead] = useState(!event);
  const [isSaving, setSaving] = useState(false);
  const [hasFailed, setFailed] = useState(false);

  const edit = (change: Partial<typeof form>) => setForm((current) => ({ ...current, ...change }));

  const fill = (values: Partial<typeof form>) => {
    edit(values);
    setStored((current) => ({ ...current, ...values }));
  };

  function report(error: unknown): void {
    if (error instanceof DeviceCalendarPermissionError) offerSystemSettings();
    else setFailed(true);
  }

  const load = useEffectEvent(async (closed: AbortSignal) => {
    try {
      if (event) {
        const { title, location, description } = await editor.readEvent(event);
        fill({ ...(title && { title }), location: location ?? "", description: description ?? "" });
        setRead(true);
      } else {
        const writable = await editor.writableCalendars();
        setCalendars(writable);
        fill({ calendarId: pickDefaultCalendar(writable)?.id ?? "" });
      }
    } catch (error) {
      if (!closed.aborted) report(error);
    }
  });
  useEffect(() => {
    const closing = new AbortController();
    load(closing.signal);
    return () => closing.abort();
  }, []);

  /** False when it failed. */
  async function write(run: () => Promise<void>): Promise<boolean> {
    setSaving(true);
    setFailed(false);
    try {
      await run();
      hapticTap();
      onDone();
      return true;
    } catch (error) {
      report(error);
      return false;
    } finally {
      setSaving(false);
    }
  }

  const title = form.title.trim();
  const isLocked = event !== undefined && (!event.writable || Boolean(event.created));
  const canEdit = isRead && !isLocked && !isSaving;
  const canSave = canEdit && title !== "" && Boolean(event ?? form.calendarId);
  const isChanged = canEdit && JSON.stringify(form) !== JSON.stringify(stored);

  async function save(): Promise<boolean> {
    if (canEdit && !title) showToast("Zadej název události");
    if (!canSave) return false;
    const texts = trimmedTexts(form);
    if (!event) {
      const values = { ...texts, ...rangeToDeviceEvent(form.range) };
      return write(() => editor.createEvent(form.calendarId, values));
    }
    const span = event.recurring ? await askRecurringSpan("Uložit změny") : "all";
    if (!span) return false;
    const unchanged = { title: null, location: null, description: null };
    const values = {
      ...unchanged,
      ...changedEdits(trimmedTexts(stored), texts),
      ...editedEventTimes(event, form.range),
    };
    return write(() => editor.saveEvent(event, span, values));
  }

  async function confirmRemoval(): Promise<EventSpan | null> {
    if (event?.recurring) return askRecurringSpan("Smazat událost");
    const text = `Smazat „${title || "Bez názvu"}“ z kalendáře telefonu?`;
    return (await askToConfirm({ title: "Smazat událost", text, deletes: true })) ? "all" : null;
  }

  async function remove(): Promise<void> {
    const span = await confirmRemoval();
    if (event && span) await write(() => editor.deleteEvent(event, span));
  }

  return {
    form,
    edit,
    calendars,
    isLocked,
    isSaving,
    isChanged,
    hasFailed,
    canEdit,
    canSave,
    save,
    remove,
  };
}
