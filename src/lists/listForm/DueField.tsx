import { CalendarIcon } from "lucide-react";
import { Calendar } from "../../shell/ds/Calendar";
import { ModalField, modalInputClass } from "../../shell/ds/formParts";
import { PopoverMenu } from "../../shell/ds/PopoverMenu";
import { formatDateTime, formatTime } from "../../utils/czechFormats";
import { dueAtTime, dueOnDay } from "./dueDate";
import "./DueField.css";

interface DueFieldProps {
  /** An ISO date-time. */
  value: string | null;
  onChange: (value: string | null) => void;
}

/** The day and time of a deadline. */
export function DueField({ value, onChange }: DueFieldProps) {
  const due = value ? new Date(value) : null;
  const change = (date: Date | null) => date && onChange(date.toISOString());
  return (
    <ModalField label="Termín" hint="volitelné">
      <div className="due-field">
        <PopoverMenu
          label="Termín"
          trigger={
            <button type="button" className="ds-button ds-button--large">
              <CalendarIcon />
              {due ? formatDateTime(due) : "Vybrat datum"}
            </button>
          }
        >
          {() => (
            <>
              <Calendar
                mode="single"
                required
                weekStartsOn={1}
                defaultMonth={due ?? undefined}
                selected={due ?? undefined}
                onSelect={(day) => change(dueOnDay(day, due, new Date()))}
              />
              {due && (
                <label className="due-field__time">
                  Čas
                  <input
                    type="time"
                    className={modalInputClass}
                    value={formatTime(due)}
                    onChange={(event) => change(dueAtTime(due, event.target.value))}
                  />
                </label>
              )}
            </>
          )}
        </PopoverMenu>
        {due && (
          <button
            type="button"
            className="ds-button ds-button--large ds-button--quiet"
            onClick={() => onChange(null)}
          >
            Zrušit termín
          </button>
        )}
      </div>
    </ModalField>
  );
}
