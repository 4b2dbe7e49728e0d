import { Page } from "framework7-react";
import { ChartPie, History, Pencil, RotateCcw } from "lucide-react";
import { useState } from "react";
import { categoryColors } from "../../catalogue/categories";
import { budgetFigures, canStartNewMonth } from "../../insights/budgetFigures";
import { useBudgetPage } from "../../insights/useBudget";
import { ToolbarButton } from "../../shell/ds/buttons";
import { ConfirmDialog } from "../../shell/ds/ConfirmDialog";
import { Modal } from "../../shell/ds/Modal";
import { PageToolbar } from "../../shell/ds/PageToolbar";
import { PulseIcon } from "../../shell/ds/PulseIcon";
import { ProgressBar } from "../../shell/ds/progress";
import { useNavigation } from "../../shell/navigation/useNavigation";
import { monthTitle } from "../../state/budgetMonth";
import type { Budget, BudgetCategory, BudgetMonthRecord } from "../../state/types";
import { counted } from "../../utils/counted";
import { formatCzk } from "../../utils/czechFormats";
import "../../insights/budgetColors.css";
import "../../shell/ds/chips.css";
import "../../shell/ds/rows.css";
import "./BudgetPage.css";

const overLimitColor = "#EF4444";

export default function BudgetPage() {
  const { budget, budgetCategories, budgetHistory, daysLeft, resetMonth } = useBudgetPage();
  const { navigate } = useNavigation();
  const [confirming, setConfirming] = useState(false);
  const label = budget.month || monthTitle(new Date());
  const close = () => setConfirming(false);

  return (
    <Page name="budget" className="ds ds-page" pageContent={false}>
      <PageToolbar
        right={
          <>
            {canStartNewMonth(budget) && (
              <ToolbarButton
                icon={<RotateCcw />}
                testId="budget-new-month-btn"
                onClick={() => setConfirming(true)}
              >
                Nový měsíc
              </ToolbarButton>
            )}
            <ToolbarButton
              icon={<Pencil />}
              primary
              testId="budget-edit-btn"
              onClick={() => navigate("budgetEdit")}
            >
              {budget.limit > 0 ? "Upravit limit" : "Nastavit limit"}
            </ToolbarButton>
          </>
        }
      >
        <h1 className="ds-page-toolbar__title">Rozpočet</h1>
      </PageToolbar>
      {/* biome-ignore lint/a11y/noNoninteractiveTabindex: scrolls, and holds nothing focusable */}
      <div className="ds-page__body budget-page" tabIndex={0}>
        <div className="ds-column">
          <MonthSummary budget={budget} caption={`${label} · ${daysText(daysLeft)}`} />
          <CategorySpend entries={budgetCategories} />
          <ClosedMonths records={budgetHistory} />
        </div>
      </div>
      <Modal open={confirming} onClose={close} confirming width={420} testId="budget-reset-dialog">
        {confirming && (
          <ConfirmDialog
            testId="budget-reset"
            tone="neutral"
            icon={<RotateCcw />}
            title="Začít nový měsíc?"
            text={`${label} se uloží do historie limitů a útrata i rozpad po kategoriích se vynulují. Limit zůstane.`}
            confirmLabel="Nový měsíc"
            cancelLabel="Zrušit"
            onCancel={close}
            onConfirm={() => {
              resetMonth();
              close();
            }}
          />
        )}
      </Modal>
    </Page>
  );
}

function daysText(days: number): string {
  const verb = days >= 2 && days <= 4 ? "zbývají" : "zbývá";
  return `${verb} ${counted(days, "den", "dny", "dní")}`;
}

function MonthSummary({ budget, caption }: { budget: Budget; caption: string }) {
  const { hasLimit, isOver, left, percent } = budgetFigures(budget);
  return (
    <section className="budget-summary">
      <p className="ds-muted">{caption}</p>
      <p
        className={`ds-title ds-title--page ${isOver ? "is-over" : ""}`}
        data-testid="budget-spent"
      >
        {formatCzk(budget.spent || 0)}
      </p>
      {hasLimit ? (
        <>
          <p className="ds-muted" data-testid="budget-limit">
            z {formatCzk(budget.limit)} · {isOver ? "přečerpáno o" : "zbývá"}{" "}
            {formatCzk(Math.abs(left))}
          </p>
          <div className="budget-summary__progress">
            <ProgressBar
              value={Math.min(100, percent)}
              color={isOver ? overLimitColor : undefined}
            />
            <span className="ds-number">{percent} %</span>
          </div>
        </>
      ) : (
        <p className="ds-muted" data-testid="budget-no-limit">
          Limit ještě nemáš — nastav ho tlačítkem „Nastavit limit“ nahoře.
        </p>
      )}
    </section>
  );
}

function CategorySpend({ entries }: { entries: BudgetCategory[] }) {
  const shown = entries.filter(({ spent }) => spent > 0).sort((a, b) => b.spent - a.spent);
  const largest = shown[0]?.spent ?? 1;
  return (
    <section>
      <h2 className="ds-heading">Útrata po kategoriích</h2>
      {shown.length === 0 ? (
        <div className="ds-empty" data-testid="budget-categories-empty">
          <PulseIcon icon={<ChartPie />} />
          <b>Zatím žádná útrata</b>
          <span>Po archivaci nákupu s cenami se tu objeví rozpad.</span>
        </div>
      ) : (
        <ul className="ds-rows budget-colors" data-testid="budget-categories">
          {shown.map(({ key, name, spent, color }, position) => (
            <li
              key={key}
              className="budget-row budget-row--category"
              style={{ "--dot": categoryColors[key] ?? color, "--position": position }}
              data-testid={`budget-cat-${key}`}
            >
              <span className="ds-dot" />
              <span>{name}</span>
              <ProgressBar value={(spent / largest) * 100} color={categoryColors[key] ?? color} />
              <span className="ds-number">{formatCzk(spent)}</span>
            </li>
          ))}
        </ul>
      )}
    </section>
  );
}

function ClosedMonths({ records }: { records: BudgetMonthRecord[] }) {
  return (
    <section>
      <h2 className="ds-heading">Historie limitů</h2>
      {records.length === 0 ? (
        <div className="ds-empty" data-testid="budget-history-empty">
          <PulseIcon icon={<History />} />
          <b>Žádné ukončené měsíce</b>
          <span>Po „Nový měsíc“ se tu objeví archiv.</span>
        </div>
      ) : (
        <ul className="ds-rows" data-testid="budget-history">
          {records.map((record) => {
            const { hasLimit, isOver } = budgetFigures(record);
            return (
              <li key={record.month} className="budget-row">
                <span>{record.month}</span>
                <span className={`ds-number ${isOver ? "is-over" : ""}`}>
                  {formatCzk(record.spent || 0)}
                  {hasLimit && <span className="ds-muted"> / {formatCzk(record.limit)}</span>}
                </span>
              </li>
            );
          })}
        </ul>
      )}
    </section>
  );
}
