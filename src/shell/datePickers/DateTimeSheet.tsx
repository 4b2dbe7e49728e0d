import { useAtom } from "jotai";
import { useEffect, useState } from "react";
import { timePickerOpenAtom } from "../../state/interfaceAtoms";
import { formatTime } from "../../utils/czechFormats";
import { toDate } from "../../utils/toDate";
import { OverlaySheet } from "../sheets/OverlaySheet";
import "./DateTimeSheet.css";
import { nextFullHour, toLocalDateTimeInput } from "../../utils/localTime";
import { MonthCalendar } from "./MonthCalendar";
import { TimeWheelSheet } from "./TimeWheelSheet";

interface DateTimeSheetProps {
  /** A local time "YYYY-MM-DDTHH:mm", or the empty text. */
  value: string;
  title?: string;
  onCancel: () => void;
  onPick: (value: string) => void;
}

export function DateTimeSheet({
  value,
  title = "Datum a čas",
  onCancel,
  onPick,
}: DateTimeSheetProps) {
  const [date, setDate] = useState(() => {
    const now = new Date();
    return value ? (toDate(value) ?? now) : nextFullHour(now);
  });
  const [pickingTime, setPickingTime] = useAtom(timePickerOpenAtom);
  useEffect(() => () => setPickingTime(false), [setPickingTime]);

  return (
    <OverlaySheet title={title} subtitle="Kdy se má položka uskutečnit" onClose={onCancel}>
      <h3 className="field-label">Datum a čas</h3>
      <MonthCalendar date={date} onChange={setDate} />
      <div className="date-time__time">
        <span id="date-time-label">Čas</span>
        <button
          type="button"
          className="btn"
          aria-describedby="date-time-label"
          onClick={() => setPickingTime(true)}
        >
          {formatTime(date)}
        </button>
      </div>
      <div className="sheet-foot">
        <button type="button" className="btn" onClick={onCancel}>
          Zrušit
        </button>
        <button
          type="button"
          className="btn btn--primary"
          onClick={() => onPick(toLocalDateTimeInput(date))}
        >
          Hotovo
        </button>
      </div>
      {pickingTime && (
        <TimeWheelSheet
          hours={date.getHours()}
          minutes={date.getMinutes()}
          onCancel={() => setPickingTime(false)}
          onPick={(hours, minutes) => {
            setDate(new Date(new Date(date).setHours(hours, minutes, 0, 0)));
            setPickingTime(false);
          }}
        />
      )}
    </OverlaySheet>
  );
}
