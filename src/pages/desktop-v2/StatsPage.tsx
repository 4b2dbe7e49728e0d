import { Page } from "framework7-react";
import { ChartColumn } from "lucide-react";
import { categoryColors } from "../../catalogue/categories";
import { useCategoryMap } from "../../catalogue/useCategories";
import { DayBars } from "../../insights/DayBars";
import {
  decimalText,
  noTopItems,
  shownCategories,
  statsEmpty,
  statsFailed,
} from "../../insights/statsFigures";
import { useListStats } from "../../insights/useListStats";
import { PageToolbar } from "../../shell/ds/PageToolbar";
import { PulseIcon } from "../../shell/ds/PulseIcon";
import type { ListStats } from "../../sync/calls/shoppingLists";
import "../../shell/ds/chips.css";
import "../../shell/ds/rows.css";
import "./StatsPage.css";

/** For the user's own categories, which have no colour in the catalogue. */
const palette = [
  "#5E6AD2",
  "#EC4899",
  "#14B8A6",
  "#F97316",
  "#8B5CF6",
  "#84CC16",
  "#0EA5E9",
  "#E11D48",
];

export default function StatsPage() {
  const stats = useListStats();
  const { title, hint } = stats ? statsEmpty : statsFailed;
  return (
    <Page name="stats" className="ds ds-page" pageContent={false}>
      <PageToolbar>
        <h1 className="ds-page-toolbar__title">Statistiky</h1>
      </PageToolbar>
      {/* biome-ignore lint/a11y/noNoninteractiveTabindex: scrolls, and holds nothing focusable */}
      <div className="ds-page__body stats-page" tabIndex={0}>
        {stats === undefined ? (
          <p className="stats-page__loading ds-muted" role="status" data-testid="stats-loading">
            Načítám…
          </p>
        ) : stats?.listCount ? (
          <div className="ds-column">
            <Tiles stats={stats} />
            <WeekBars stats={stats} />
            <TopItems items={stats.topItems.slice(0, 5)} />
            <CategorySplit categories={stats.categories} />
          </div>
        ) : (
          <div className="ds-empty" data-testid={stats ? "stats-empty" : "stats-error"}>
            <PulseIcon icon={<ChartColumn />} />
            <b>{title}</b>
            <span>{hint}</span>
          </div>
        )}
      </div>
    </Page>
  );
}

function Tiles({ stats }: { stats: ListStats }) {
  const tiles = [
    ["Košíky", stats.listCount, ""],
    ["Položek", stats.itemCount, `${decimalText(stats.averageItemsPerList)} na košík`],
    [
      "Odškrtáno",
      stats.checkedItemCount,
      `${decimalText(stats.checkedPercent)} % ze všech položek`,
    ],
  ] as const;
  return tiles.map(([label, value, note]) => (
    <section
      key={label}
      className="ds-card stats-page__tile"
      data-testid={`stat-${label.toLowerCase()}`}
    >
      <h2 className="ds-muted">{label}</h2>
      <b>{value}</b>
      {note && <p className="ds-muted">{note}</p>}
    </section>
  ));
}

function WeekBars({ stats }: { stats: ListStats }) {
  return (
    <section className="ds-card stats-page__week">
      <header>
        <h2 className="ds-heading">Přidané položky za 7 dní</h2>
        <span className="ds-muted" data-testid="stats-added-30">
          za 30 dní: {stats.addedLast30Days}
        </span>
      </header>
      <DayBars days={stats.days} className="stats-bars" data-testid="stats-weekly-chart" />
    </section>
  );
}

function TopItems({ items }: { items: ListStats["topItems"] }) {
  return (
    <section className="ds-card stats-page__top">
      <h2 className="ds-heading">Top 5 položek</h2>
      {items.length === 0 ? (
        <p className="ds-muted">{noTopItems}</p>
      ) : (
        <ol className="ds-rows" data-testid="stats-top-items">
          {items.map(({ name, count }, position) => (
            <li key={name}>
              <span className="ds-muted ds-number">{position + 1}</span>
              <span>{name}</span>
              <span className="ds-muted ds-number">{count}×</span>
            </li>
          ))}
        </ol>
      )}
    </section>
  );
}

function CategorySplit({ categories }: Pick<ListStats, "categories">) {
  const names = useCategoryMap();
  const shown = shownCategories(categories, names)
    .filter(({ itemCount }) => itemCount > 0)
    .map(({ category, itemCount }, position) => ({
      category,
      itemCount,
      color: categoryColors[category] ?? palette[position % palette.length],
    }));
  if (shown.length === 0) return null;
  return (
    <section className="ds-card stats-page__categories" data-testid="stats-categories">
      <h2 className="ds-heading">Kategorie položek</h2>
      <div className="stats-split">
        {shown.map(({ category, itemCount, color }) => (
          <i key={category} style={{ flexGrow: itemCount, background: color }} />
        ))}
      </div>
      <ul>
        {shown.map(({ category, itemCount, color }) => (
          <li key={category}>
            <span className="ds-dot" style={{ "--dot": color }} />
            {names[category]?.name}
            <span className="ds-muted ds-number">{itemCount}</span>
          </li>
        ))}
      </ul>
    </section>
  );
}
