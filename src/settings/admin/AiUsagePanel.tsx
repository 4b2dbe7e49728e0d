import { SettingsGroup, SettingsRow } from "../../shell/controls/SettingsRow";
import type { AiCost, AiUsageReport, AiUsageSlice } from "../../sync/calls/admin";

const aiOperationLabels: Partial<Record<string, string>> = {
  ParseCartItems: "Rozbor košíku",
  ParseRecipe: "Recept",
  ParseAppCommand: "Příkaz",
  SmartParse: "Chytrý rozbor",
  SuggestListName: "Název seznamu",
  SuggestListStyle: "Styl seznamu",
  GenerateCategories: "Návrh kategorií",
  CategorizeItems: "Zařazení položek",
  DeduplicateCategories: "Sloučení kategorií",
  EvaluateDiscoveredPlace: "Objevitel",
  Category: "Kategorie položky",
  Icon: "Ikona",
  text: "Textové volání",
};

function formatCostCzk(value: unknown): string {
  const cost = Number(value);
  return `${(Number.isFinite(cost) ? cost : 0).toFixed(2).replace(".", ",")} Kč`;
}

const costHint = ({ calls, costCzk }: AiCost) => `${calls ?? 0} volání · ${formatCostCzk(costCzk)}`;

function sliceLine({ operation = "", promptVersion, calls, costCzk }: AiUsageSlice): string {
  return [
    aiOperationLabels[operation] || operation || "Volání",
    ...(promptVersion ? [`prompt ${promptVersion}`] : []),
    `${calls ?? 0}×`,
    formatCostCzk(costCzk),
  ].join(" · ");
}

export function AiUsagePanel({ report }: { report: AiUsageReport | null }) {
  if (!report) return null;
  return (
    <SettingsGroup title={`Spotřeba AI · ${report.periodLabel ?? ""}`}>
      <SettingsRow
        icon="💸"
        label="Celkem"
        hint={costHint(report)}
        info="Cena je přepočet tokenů ceníkem při kurzu 23 Kč za dolar. Přepis hlasu v součtu není. Záznamy začínají nasazením tohoto přehledu, starší volání tu nejsou."
      />
      {!report.users?.length && (
        <SettingsRow icon="👤" label="Zatím nikdo" hint="První diktát po nasazení se tu objeví" />
      )}
      {report.users?.map((user) => (
        <SettingsRow
          key={user.userId}
          icon="👤"
          label={user.label || "uživatel"}
          hint={costHint(user)}
          info={user.slices?.map(sliceLine).join("\n")}
        />
      ))}
    </SettingsGroup>
  );
}
