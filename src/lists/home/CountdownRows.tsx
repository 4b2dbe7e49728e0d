import { Timer } from "lucide-react";
import { countdownTickMs, countdownUnits, formatCountdown } from "../dates/countdown";
import type { CountdownItem } from "../dates/countdownItems";
import "../../shell/ds/rows.css";
import { useNavigation } from "../../shell/navigation/useNavigation";
import { useNow } from "../../shell/useNow";
import { counted } from "../../utils/counted";
import { revealItem } from "../revealItem";

/** "1d 22h" as "1 den 22 h" */
export function expandCountdownUnits(text: string): string {
  return text.replace(/(\d+)([dhms])\b/g, (_match, digits: string, unit: string) => {
    if (unit === "d") return counted(Number(digits), "den", "dny", "dní");
    return `${digits} ${unit === "m" ? "min" : unit}`;
  });
}

export function CountdownRows({ rows }: { rows: readonly CountdownItem[] }) {
  const { navigate } = useNavigation();
  const now = useNow(countdownTickMs(rows.map(({ item }) => item)));
  const open = (row: CountdownItem) => {
    revealItem(row.listId, row.item.id);
    navigate("detail", { id: row.listId });
  };
  return (
    <div className="ds-card ds-rows home-countdowns">
      {rows.map((row) => {
        const { primary, past } = formatCountdown(row.item.occurAt, countdownUnits(row.item), now);
        return (
          <button
            key={row.item.id}
            type="button"
            className={past ? "ds-row ds-muted" : "ds-row"}
            onClick={() => open(row)}
          >
            <Timer />
            <span className="ds-row__name ds-ellipsis">{row.item.name}</span>
            {past && <span>po termínu</span>}
            <b>{expandCountdownUnits(primary)}</b>
          </button>
        );
      })}
    </div>
  );
}
