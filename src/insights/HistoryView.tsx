import { type ComponentType, useState } from "react";
import { EmptyState } from "../shell/controls/EmptyState";
import type { HistoryEntry } from "../state/types";
import { filterHistory, type HistoryFilter, historyFilterLabels } from "./historyFilters";
import { StatCard } from "./StatCard";
import { useHistory } from "./useHistory";
import "./HistoryView.css";

const filters = Object.keys(historyFilterLabels) as HistoryFilter[];

const itemCount = (entry: HistoryEntry) => Number(entry.items) || 0;

/** The page hands in the list icon, which belongs to a higher layer. */
export function HistoryView({ Icon }: { Icon: ComponentType<{ list: HistoryEntry }> }) {
  const [filter, setFilter] = useState<HistoryFilter>("week");
  const shown = filterHistory(useHistory().history, filter, new Date());
  const items = shown.reduce((sum, entry) => sum + itemCount(entry), 0);
  return (
    <>
      <div className="purchases-toolbar">
        <div className="purchases-filters">
          {filters.map((key) => (
            <button
              key={key}
              type="button"
              className="pill"
              aria-pressed={key === filter}
              onClick={() => setFilter(key)}
            >
              {historyFilterLabels[key]}
            </button>
          ))}
        </div>
        <StatCard
          label={historyFilterLabels[filter]}
          value={shown.length}
          sub={`${shown.length === 1 ? "nákup" : "nákupů"} · ${items} položek`}
        />
      </div>
      <h2 className="section-title">Nedávno</h2>
      {shown.length === 0 ? (
        <EmptyState
          emoji="📋"
          title="Zatím žádný nákup"
          hint="Až košík archivuješ, objeví se tady"
        />
      ) : (
        <ul className="purchases">
          {shown.map((entry) => (
            <li key={entry.id} className="pane purchase">
              <span className="purchase__icon" aria-hidden>
                <Icon list={entry} />
              </span>
              <span className="set-text">
                <span className="set-label">{entry.name}</span>
                <span className="set-hint">
                  {[entry.date, entry.shop].filter(Boolean).join(" · ")}
                </span>
              </span>
              <span className="purchase__count">
                <b>{itemCount(entry)}</b> položek
              </span>
            </li>
          ))}
        </ul>
      )}
    </>
  );
}
