import { useState } from "react";
import { SettingsRow } from "../../shell/controls/SettingsRow";
import { Toggle } from "../../shell/controls/Toggle";
import type { ReminderRule } from "../../state/types";
import { formatShortWeekdayDateTime } from "../../utils/czechFormats";
import "./DeadlineRow.css";
import { noDeadline, reminderFormOf, reminderRuleOf, repeatSummary } from "./deadline";
import { type Recipient, RemindDeadlineSheet } from "./RemindDeadlineSheet";

interface DeadlineRowProps {
  rule: ReminderRule;
  /** Gets the whole rule; `noDeadline` when the switch is turned off. */
  onChange: (rule: Required<ReminderRule>) => void;
  title?: string;
  subtitle?: string;
  familyMembers?: readonly Recipient[];
}

/** The deadline row of a list or recipe form, with its editor sheet. */
export function DeadlineRow({
  rule,
  onChange,
  title = "Termín nákupu",
  subtitle = "Kdy chceš jít nakoupit a jestli ti to máme připomenout",
  familyMembers,
}: DeadlineRowProps) {
  const [isEditing, setEditing] = useState(false);
  const when = formatShortWeekdayDateTime(rule.remindAt);
  const summary = [when, repeatSummary(rule), rule.remindEnabled && "push"].filter(Boolean);
  return (
    <div className="pane deadline-row">
      <SettingsRow
        icon="⏰"
        label={title}
        hint={when && summary.join(" · ")}
        onClick={() => setEditing(true)}
        control={
          <Toggle
            on={when !== "" || isEditing}
            ariaLabel={`Zapnout ${title.toLowerCase()}`}
            onToggle={(on) => (on ? setEditing(true) : onChange(noDeadline))}
          />
        }
      />
      {isEditing && (
        <RemindDeadlineSheet
          initial={reminderFormOf(rule)}
          familyMembers={familyMembers}
          title={title}
          subtitle={subtitle}
          onCancel={() => setEditing(false)}
          onSave={(form) => {
            onChange(reminderRuleOf(form));
            setEditing(false);
          }}
        />
      )}
    </div>
  );
}
