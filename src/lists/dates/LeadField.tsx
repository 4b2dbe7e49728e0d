import { NumberField } from "../../shell/controls/NumberField";
import { maxLeadMinutes } from "./remindLead";

/** A custom lead time in minutes. */
export function LeadField(props: { value: number; onChange: (minutes: number) => void }) {
  return (
    <NumberField
      icon="⏱️"
      label="Vlastní předstih v minutách"
      suffix="min předem"
      min={0}
      max={maxLeadMinutes}
      {...props}
    />
  );
}
