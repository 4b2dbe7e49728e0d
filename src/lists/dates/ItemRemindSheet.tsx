import { useState } from "react";
import { CheckList } from "../../shell/controls/CheckList";
import { OverlaySheet } from "../../shell/sheets/OverlaySheet";
import { formatShortWeekdayDateTime } from "../../utils/czechFormats";
import { type DateInput, toDate } from "../../utils/toDate";
import { LeadField } from "./LeadField";
import { clampLead, itemLeadOptions } from "./remindLead";
import "./remindSheets.css";

interface ItemRemindSheetProps {
  leadMinutes?: number;
  occurAt?: DateInput;
  onCancel: () => void;
  onPick: (minutes: number) => void;
}

const choices = [
  ...itemLeadOptions.map(({ minutes, label }) => ({ value: minutes, label })),
  { value: "custom" as const, label: "Vlastní…" },
];

/** Picks how long before a dated item its reminder fires. */
export function ItemRemindSheet({ leadMinutes, occurAt, onCancel, onPick }: ItemRemindSheetProps) {
  const [lead, setLead] = useState(clampLead(leadMinutes));
  const [isCustom, setCustom] = useState(!itemLeadOptions.some(({ minutes }) => minutes === lead));
  const start = toDate(occurAt);
  const subtitle = start
    ? `Notifikace přijde ${formatShortWeekdayDateTime(start.getTime() - lead * 60_000)}`
    : "Notifikace v telefonu před termínem položky";

  return (
    <OverlaySheet title="Připomenutí" subtitle={subtitle} onClose={onCancel}>
      <div className="remind-sheet">
        <h3 className="field-label">Čas</h3>
        <CheckList<number | "custom">
          label="Čas"
          options={choices}
          isChosen={(value) => value === (isCustom ? "custom" : lead)}
          onChoose={(value) => {
            setCustom(value === "custom");
            setLead(value === "custom" ? lead || 45 : value);
          }}
        />
        {isCustom && <LeadField value={lead} onChange={setLead} />}
        <div className="sheet-foot">
          <button type="button" className="btn" onClick={onCancel}>
            Zrušit
          </button>
          <button type="button" className="btn btn--primary" onClick={() => onPick(lead)}>
            Hotovo
          </button>
        </div>
      </div>
    </OverlaySheet>
  );
}
