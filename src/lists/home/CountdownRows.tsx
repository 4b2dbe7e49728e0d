import { useSetAtom } from "jotai";
import { Timer } from "lucide-react";
import { useEffect, useReducer } from "react";
import { countdownTickMs, countdownUnits, formatCountdown } from "../dates/countdown";
import type { CountdownItem } from "../dates/countdownItems";
import "../../shell/ds/rows.css";
import { useNavigation } from "../../shell/navigation/useNavigation";
import { markScrollFresh } from "../../shell/scrollMemory/scrollMemory";
import { revealItemAtom } from "../../state/interfaceAtoms";
import { basketId } from "../../state/listConstants";
import { counted } from "../../utils/counted";

/** "1d 22h" as "1 den 22 h" */
export function expandCountdownUnits(text: string): string {
  return text.replace(/(\d+)([dhms])\b/g, (_match, digits: string, unit: string) => {
    if (unit === "d") return counted(Number(digits), "den", "dny", "dní");
    return `${digits} ${unit === "m" ? "min" : unit}`;
  });
}

export function CountdownRows({ rows }: { rows: readonly CountdownItem[] }) {
  const { navigate } = useNavigation();
  const reveal = useSetAtom(revealItemAtom);
  const [, tick] = useReducer((count: number) => count + 1, 0);
  const period = countdownTickMs(rows.map(({ item }) => item));
  useEffect(() => {
    const timer = setInterval(tick, period);
    return () => clearInterval(timer);
  }, [period]);

  const open = ({ listId, item }: CountdownItem) => {
    reveal({ listId, itemId: item.id, at: Date.now() });
    markScrollFresh(listId === basketId ? "basket" : "detail");
    navigate("detail", { id: listId });
  };
  return (
    <div className="ds-card ds-rows home-countdowns">
      {rows.map((row) => {
        const { primary, past } = formatCountdown(row.item.occurAt, countdownUnits(row.item));
        return (
          <button
            key={row.item.id}
            type="button"
            className={past ? "ds-row ds-muted" : "ds-row"}
            onClick={() => open(row)}
          >
            <Timer />
            <span className="ds-row__name ds-ellipsis">{row.item.name}</span>
            <b>{expandCountdownUnits(primary)}</b>
          </button>
        );
      })}
    </div>
  );
}
