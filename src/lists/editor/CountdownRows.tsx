import { Toggle } from "../../shell/controls/Toggle";
import { useNow } from "../../shell/useNow";
import {
  countdownSizes,
  countdownText,
  countdownTickMs,
  countdownUnitSwitches,
  countdownUnits,
} from "../dates/countdown";
import { FormRow } from "./FormRow";
import { type ItemFieldProps, type ItemForm, occurFieldsOfForm } from "./itemForm";

interface CountdownRowsProps extends ItemFieldProps {
  /** A countdown needs a date, so switching it on without one opens the date picker. */
  onPickStart?: () => void;
}

/** Settings of the item's countdown widget on the home page. */
export function CountdownRows({ form, edit, readOnly, onPickStart }: CountdownRowsProps) {
  const isDated = form.occurAtLocal !== "";
  const isOn = form.countdownEnabled && isDated;
  const toggle = (on: boolean) => {
    if (readOnly) return;
    if (on && !isDated) onPickStart?.();
    else edit({ countdownEnabled: on });
  };
  const hint = !isDated ? (
    "Nejdřív nastav datum a čas výše"
  ) : isOn ? (
    <TimeLeft form={form} />
  ) : (
    "Průhledný widget se zbývajícím časem"
  );

  return (
    <div className="pane form-group">
      <FormRow icon="⏳" label="Widget na Domů" hint={hint}>
        <Toggle on={isOn} ariaLabel="Widget na Domů" onToggle={toggle} />
      </FormRow>
      {isOn && (
        <div className="set-body">
          <div className="form-choices" role="group" aria-label="Jednotky">
            {countdownUnitSwitches.map(({ key, label }) => (
              <button
                key={key}
                type="button"
                className="pill"
                aria-pressed={form[key]}
                disabled={readOnly}
                onClick={() => edit({ [key]: !form[key] })}
              >
                {label}
              </button>
            ))}
          </div>
          <p className="set-hint">Velikost na Domů</p>
          <div className="form-choices" role="group" aria-label="Velikost widgetu">
            {countdownSizes.map(({ key, label }) => (
              <button
                key={key}
                type="button"
                className="pill"
                aria-pressed={form.countdownSize === key}
                disabled={readOnly}
                onClick={() => edit({ countdownSize: key })}
              >
                {label}
              </button>
            ))}
          </div>
        </div>
      )}
    </div>
  );
}

function TimeLeft({ form }: { form: ItemForm }) {
  const now = useNow(countdownTickMs([form]));
  const left = countdownText(occurFieldsOfForm(form).occurAt ?? "", countdownUnits(form), now);
  return `Na Domů: ${left}`;
}
