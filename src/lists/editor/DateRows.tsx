import { Toggle } from "../../shell/controls/Toggle";
import { formatShortWeekdayDateTime, formatWholeDay } from "../../utils/czechFormats";
import { formatRemindLead } from "../dates/remindLead";
import { FormRow } from "./FormRow";
import type { ItemFieldProps } from "./itemForm";

interface DateRowsProps extends ItemFieldProps {
  onPickStart: () => void;
  onPickEnd: () => void;
  onPickLead: () => void;
}

/** The item's start, end, all-day switch and reminder. */
export function DateRows({
  form,
  edit,
  readOnly,
  onPickStart,
  onPickEnd,
  onPickLead,
}: DateRowsProps) {
  const { occurAtLocal: start, occurUntilLocal: end, allDay, remindEnabled } = form;
  const format = allDay ? formatWholeDay : formatShortWeekdayDateTime;
  const reminds = start !== "" && remindEnabled;
  const withoutReminder = start ? "Bez připomenutí" : "Připomenutí — nejdřív nastav datum";
  const clearDate = () =>
    edit({
      occurAtLocal: "",
      occurUntilLocal: "",
      allDay: false,
      remindEnabled: false,
      countdownEnabled: false,
    });

  return (
    <div className="pane row-group form-group">
      <FormRow
        icon="📅"
        label={start ? `${end && "Od "}${format(start)}` : "Nezadáno"}
        onPress={readOnly ? undefined : onPickStart}
        clear={start !== "" && !readOnly && { label: "Odebrat datum a čas", run: clearDate }}
      />
      {start && (
        <>
          <FormRow
            icon="🏁"
            label={end ? `Do ${format(end)}` : "Do: stejně jako od"}
            onPress={readOnly ? undefined : onPickEnd}
            clear={
              end !== "" &&
              !readOnly && {
                label: "Odebrat konec termínu",
                run: () => edit({ occurUntilLocal: "" }),
              }
            }
          />
          <FormRow
            label="Celý den"
            hint={allDay ? "Uloží se jen dny od–do" : "Termín s časem od–do"}
          >
            <Toggle
              on={allDay}
              ariaLabel="Celý den"
              onToggle={(on) => !readOnly && edit({ allDay: on })}
            />
          </FormRow>
        </>
      )}
      <FormRow
        icon="🔔"
        label={reminds ? formatRemindLead(form.remindLeadMinutes) : withoutReminder}
        onPress={readOnly ? undefined : onPickLead}
        clear={
          reminds &&
          !readOnly && {
            label: "Vypnout připomenutí",
            run: () => edit({ remindEnabled: false }),
          }
        }
      />
    </div>
  );
}
