import { useId, useState } from "react";
import { formatTime } from "../../utils/czechFormats";
import "./DateTimeFields.css";
import { MonthCalendar } from "./MonthCalendar";
import { TimeWheelSheet } from "./TimeWheelSheet";

interface DateTimeFieldsProps {
  date: Date;
  onChange: (date: Date) => void;
}

/** A month calendar with the button that opens the time wheels. */
export function DateTimeFields({ date, onChange }: DateTimeFieldsProps) {
  const labelId = useId();
  const [pickingTime, setPickingTime] = useState(false);

  return (
    <>
      <h3 className="field-label">Datum a čas</h3>
      <MonthCalendar date={date} onChange={onChange} />
      <div className="date-time__time">
        <span id={labelId}>Čas</span>
        <button
          type="button"
          className="btn"
          aria-describedby={labelId}
          onClick={() => setPickingTime(true)}
        >
          {formatTime(date)}
        </button>
      </div>
      {pickingTime && (
        <TimeWheelSheet
          hours={date.getHours()}
          minutes={date.getMinutes()}
          onCancel={() => setPickingTime(false)}
          onPick={(hours, minutes) => {
            onChange(new Date(new Date(date).setHours(hours, minutes, 0, 0)));
            setPickingTime(false);
          }}
        />
      )}
    </>
  );
}
