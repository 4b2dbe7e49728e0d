import type { ReactNode } from "react";
import "./ReminderWarning.css";

interface ReminderWarningProps {
  fix?: { label: string; run: () => void };
  children: ReactNode;
}

/** Why reminders may come late or not at all. */
export function ReminderWarning({ fix, children }: ReminderWarningProps) {
  return (
    <div className="reminder-warning" role="status">
      <p>{children}</p>
      {fix && (
        <button type="button" className="btn" onClick={fix.run}>
          {fix.label}
        </button>
      )}
    </div>
  );
}
