import { useCategoryMap } from "../catalogue/useCategories";
import { EmptyState } from "../shell/controls/EmptyState";
import { SubHeader } from "../shell/navigation/SubHeader";
import { useNavigation } from "../shell/navigation/useNavigation";
import type { ListStats } from "../sync/calls/shoppingLists";
import { DayBars } from "./DayBars";
import { StatCard } from "./StatCard";
import { decimalText, noTopItems, shownCategories, statsEmpty, statsFailed } from "./statsFigures";
import { useListStats } from "./useListStats";
import "./StatsView.css";

const legendRows = 6;
const paletteSize = 8;
const chartColor = (position: number) => `var(--chart-${position % paletteSize})`;

/** The statistics page of the phone and the classic desktop. */
export function StatsView() {
  const stats = useListStats();
  const { up } = useNavigation();
  return (
    <>
      <SubHeader title="Statistiky" subtitle="Tvoje nákupní návyky" onBack={up} />
      {stats === undefined ? (
        <p className="stats-note" role="status">
          Načítám…
        </p>
      ) : stats?.listCount ? (
        <Statistics stats={stats} />
      ) : (
        <EmptyState emoji="📊" {...(stats ? statsEmpty : statsFailed)} />
      )}
    </>
  );
}

function Statistics({ stats }: { stats: ListStats }) {
  return (
    // biome-ignore lint/a11y/noNoninteractiveTabindex: the page scrolls, and holds nothing focusable
    <div className="stats" tabIndex={0}>
      <div className="stats-tiles">
        <StatCard gradient="c2" label="Košíky" value={stats.listCount} />
        <StatCard
          gradient="c1"
          label="Položky"
          value={stats.itemCount}
          sub={`${decimalText(stats.averageItemsPerList)} na košík`}
        />
        <StatCard
          gradient="c3"
          label="Odškrtáno"
          value={`${decimalText(stats.checkedPercent)} %`}
          sub={`${stats.checkedItemCount} z ${stats.itemCount}`}
        />
        <StatCard
          label="Přidáno / 30 dní"
          value={stats.addedLast30Days}
          sub={`za 7 dní: ${stats.addedLast7Days}`}
        />
      </div>
      <div className="insight-columns">
        <div className="stats-charts">
          <CategoryDonut categories={stats.categories} />
          <WeekBars days={stats.days} />
        </div>
        <TopItems items={stats.topItems} />
      </div>
    </div>
  );
}

function CategoryDonut(stats: Pick<ListStats, "categories">) {
  const names = useCategoryMap();
  const categories = shownCategories(stats.categories, names);
  let total = 0;
  const arcs = categories.map((entry) => {
    const start = total;
    total += entry.itemCount;
    return { ...entry, start };
  });
  if (total === 0) return null;
  const ring = { cx: 60, cy: 60, r: 50, pathLength: total };
  return (
    <section>
      <h2 className="section-title">Kategorie položek</h2>
      <div className="pane stats-categories">
        <div className="stats-donut">
          <svg viewBox="0 0 120 120" aria-hidden>
            <circle {...ring} />
            {arcs.map(({ category, itemCount, start }, position) => (
              <circle
                key={category}
                {...ring}
                style={{ stroke: chartColor(position) }}
                strokeDasharray={`${itemCount} ${total}`}
                strokeDashoffset={-start}
              />
            ))}
          </svg>
          <p>
            <b>{total}</b> Položek
          </p>
        </div>
        <ul className="stats-legend">
          {categories.slice(0, legendRows).map(({ category, itemCount }, position) => (
            <li key={category}>
              <span className="insight-dot" style={{ "--dot": chartColor(position) }} />
              <span className="set-text">{names[category]?.name}</span>
              <b className="num">{itemCount}</b>
            </li>
          ))}
        </ul>
      </div>
    </section>
  );
}

function WeekBars({ days }: Pick<ListStats, "days">) {
  return (
    <section>
      <h2 className="section-title">Přidané položky za 7 dní</h2>
      <DayBars days={days} zeroText="—" className="pane stats-week" />
    </section>
  );
}

function TopItems({ items }: { items: ListStats["topItems"] }) {
  return (
    <section>
      <h2 className="section-title">Top 5 položek</h2>
      {items.length === 0 ? (
        <p className="pane stats-note">{noTopItems}</p>
      ) : (
        <ul className="pane row-group stats-top">
          {items.map(({ name, count }, position) => (
            <li key={name} className="set-row set-head">
              <span className="set-icon">{position + 1}</span>
              <span className="set-text set-label">{name}</span>
              <span className="set-value num">{count}×</span>
            </li>
          ))}
        </ul>
      )}
    </section>
  );
}
