import { useState } from "react";
import { nextFullHour, toLocalDateTimeInput } from "../../utils/localTime";
import { toDate } from "../../utils/toDate";
import { OverlaySheet } from "../sheets/OverlaySheet";
import { DateTimeFields } from "./DateTimeFields";

interface DateTimeSheetProps {
  /** A local time "YYYY-MM-DDTHH:mm", or "". */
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

  return (
    <OverlaySheet title={title} subtitle="Kdy se má položka uskutečnit" onClose={onCancel}>
      <DateTimeFields date={date} onChange={setDate} />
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
    </OverlaySheet>
  );
}
