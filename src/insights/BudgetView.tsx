import { RotateCcw } from "lucide-react";
import { EmptyState } from "../shell/controls/EmptyState";
import { PencilIcon } from "../shell/icons";
import { SubHeader } from "../shell/navigation/SubHeader";
import { useNavigation } from "../shell/navigation/useNavigation";
import { useIsDesktop } from "../shell/useIsDesktop";
import type { Budget, BudgetCategory, BudgetMonthRecord } from "../state/types";
import { formatCzk } from "../utils/czechFormats";
import { budgetFigures, canStartNewMonth } from "./budgetFigures";
import { Meter } from "./Meter";
import { cardGradients } from "./StatCard";
import { useBudgetPage } from "./useBudget";
import "./budgetColors.css";
import "./BudgetView.css";

/** The budget page of the phone and the classic desktop. */
export function BudgetView() {
  const { budget, budgetCategories, budgetHistory, daysLeft, resetMonth } = useBudgetPage();
  const { navigate, up } = useNavigation();
  return (
    <div className="insight-columns budget">
      <SubHeader
        title="Rozpočet"
        subtitle="Měsíční limit & utracení"
        onBack={up}
        action={() => navigate("budgetEdit")}
        actionLabel="Upravit limit"
        actionIcon={<PencilIcon />}
      />
      <div>
        <MonthCard budget={budget} daysLeft={daysLeft} />
        {canStartNewMonth(budget) && (
          <button type="button" className="btn budget__reset" onClick={() => resetMonth()}>
            <RotateCcw aria-hidden />
            Nový měsíc
          </button>
        )}
        <CategorySpend entries={budgetCategories} limit={budget.limit} />
      </div>
      <ClosedMonths records={budgetHistory} />
    </div>
  );
}

function MonthCard({ budget, daysLeft }: { budget: Budget; daysLeft: number }) {
  const { hasLimit, isOver, left, percent } = budgetFigures(budget);
  return (
    <section className={`insight-card budget-month ${isOver ? "is-over" : cardGradients.c2}`}>
      <h2 className="insight-card__caption">{budget.month || "Tenhle měsíc"}</h2>
      <b className="insight-card__value">{formatCzk(budget.spent || 0)}</b>
      {hasLimit ? (
        <>
          <p className="insight-card__line">
            z {formatCzk(budget.limit)} · zbývá <b>{formatCzk(Math.max(0, left))}</b>
          </p>
          <Meter percent={percent} />
        </>
      ) : (
        <p className="insight-card__line">Limit ještě nemáš — nastav ho tlačítkem nahoře</p>
      )}
      <p className="budget-month__foot">
        <span>{hasLimit ? `${Math.min(100, percent)} %` : "—"}</span>
        <span>{daysLeft === 1 ? "1 den zbývá" : `${daysLeft} dní zbývá`}</span>
      </p>
    </section>
  );
}

function CategorySpend({ entries, limit }: { entries: BudgetCategory[]; limit: number }) {
  const hasLimit = limit > 0;
  const share = Math.max(1, Math.round(limit / Math.max(1, entries.length)));
  return (
    <section>
      <h2 className="section-title">Útrata po kategoriích</h2>
      {entries.length === 0 ? (
        <div className="pane insight-empty">
          <EmptyState
            emoji="🧾"
            title="Zatím žádná útrata"
            hint="Po archivaci nákupu s cenami se tu objeví rozpad"
          />
        </div>
      ) : (
        <ul className="pane budget-colors budget-categories">
          {entries.map(({ key, name, spent, color }) => (
            <li key={key} className={hasLimit && spent > share ? "is-over" : undefined}>
              <div className="budget-categories__line">
                <span className="insight-dot" style={{ "--dot": color }} />
                <span className="set-text set-label">{name}</span>
                <span className="budget__figure">
                  {formatCzk(spent)}
                  {hasLimit && (
                    <span className="budget-categories__share"> / {formatCzk(share)}</span>
                  )}
                </span>
              </div>
              {hasLimit && <Meter percent={(spent / share) * 100} />}
            </li>
          ))}
        </ul>
      )}
    </section>
  );
}

function ClosedMonths({ records }: { records: BudgetMonthRecord[] }) {
  const isDesktop = useIsDesktop();
  return (
    <section className="budget-history">
      <h2 className="section-title">Historie limitů</h2>
      {records.length === 0 ? (
        <div className="pane insight-empty">
          <EmptyState
            emoji="📅"
            title="Žádné ukončené měsíce"
            hint={isDesktop ? undefined : "Po „Nový měsíc“ se tu objeví archiv"}
          />
        </div>
      ) : (
        <ul className="pane row-group">
          {records.map(({ month, limit = 0, spent = 0 }) => {
            const { hasLimit, isOver, percent } = budgetFigures({ limit, spent });
            return (
              <li key={month} className={`set-row set-head ${isOver ? "is-over" : ""}`}>
                <span className="set-icon" aria-hidden>
                  {isOver ? "⚠️" : "✓"}
                </span>
                <span className="set-text">
                  <span className="set-label">{month}</span>
                  <span className="set-hint">
                    {formatCzk(spent)} / {formatCzk(limit)}
                  </span>
                </span>
                <span className="budget__figure">{hasLimit ? `${percent} %` : "—"}</span>
              </li>
            );
          })}
        </ul>
      )}
    </section>
  );
}
