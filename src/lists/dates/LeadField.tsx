import { NumberField } from "../../shell/controls/NumberField";
import { leadInDays, maxLeadMinutes } from "./remindLead";

/** A custom lead time in minutes. */
export function LeadField(props: { value: number; onChange: (minutes: number) => void }) {
  const inDays = leadInDays(props.value);
  return (
    <>
      <NumberField
        icon="⏱️"
        label="Vlastní předstih v minutách"
        suffix="min předem"
        min={0}
        max={maxLeadMinutes}
        {...props}
      />
      {inDays && <p className="set-hint remind-sheet__lead">{inDays} předem</p>}
    </>
  );
}
