import { ChartLine, ExternalLink, type LucideIcon, ServerCog } from "lucide-react";
import { EmptyState } from "../../shell/controls/EmptyState";
import { SettingsGroup } from "../../shell/controls/SettingsRow";
import { SubHeader } from "../../shell/navigation/SubHeader";
import { useNavigation } from "../../shell/navigation/useNavigation";
import { buildConfig } from "../../state/buildConfig";
import { AiSettingsPanel } from "./AiSettingsPanel";
import { AiUsagePanel } from "./AiUsagePanel";
import { useAdmin } from "./useAdmin";
import { useIsAdmin } from "./useIsAdmin";
import "./OperatorConsole.css";

/** Empty in a build without a dashboard; the links to it are then left out. */
const operatorDashboardAddress = buildConfig.OPERATOR_DASHBOARD;
const dashboardHost = operatorDashboardAddress && new URL(operatorDashboardAddress).host;

/** The class keeps Framework7's router from taking the click. */
const outsideLink = { target: "_blank", rel: "noopener noreferrer", className: "external" };

/** The content of the admin page. The desktop has two columns and says a little more. */
export function OperatorConsole({ desktop = false }: { desktop?: boolean }) {
  const { up } = useNavigation();
  const { isAdmin, isChecking } = useIsAdmin();
  return (
    <>
      <SubHeader
        title="Administrace"
        subtitle="Model, prompt a odkaz na řídicí přehled"
        onBack={up}
      />
      {isAdmin && <Panels desktop={desktop} />}
      {!isAdmin && !isChecking && (
        <EmptyState
          emoji="🔒"
          title="Jen pro administrátora"
          hint="Tenhle modul vidí účet s rolí Admin"
        />
      )}
    </>
  );
}

function Panels({ desktop }: { desktop: boolean }) {
  const { aiModel, parsePrompt, aiUsage } = useAdmin();
  return (
    <div className={desktop ? "operator operator--columns desk-col" : "operator"}>
      <div>
        <AiSettingsPanel aiModel={aiModel} parsePrompt={parsePrompt} />
        {operatorDashboardAddress && (
          <SettingsGroup title="Řídicí přehled">
            <DashboardLink
              path=""
              icon={ChartLine}
              label={dashboardHost}
              hint={`Infrastruktura, spotřeba AI, náklady a P&L${desktop ? ". Odtud vede odkaz i na konzoli workerů." : ""}`}
            />
            <DashboardLink
              path="/ops"
              icon={ServerCog}
              label="Ovládání serveru"
              hint={`Úklid disku a keší, journal, apt a cílené restarty bez SSH${desktop ? "." : ""}`}
            />
          </SettingsGroup>
        )}
      </div>
      <div>
        <AiUsagePanel report={aiUsage} />
        {desktop && operatorDashboardAddress && (
          <SettingsGroup title="Podrobná spotřeba">
            <p className="operator-note">
              Denní trend, top uživatelé a P&L jsou na{" "}
              <a href={`${operatorDashboardAddress}/ai`} {...outsideLink}>
                {dashboardHost}/ai
              </a>
              .
            </p>
          </SettingsGroup>
        )}
      </div>
    </div>
  );
}

interface DashboardLinkProps {
  path: string;
  icon: LucideIcon;
  label: string;
  hint: string;
}

function DashboardLink({ path, icon: Icon, label, hint }: DashboardLinkProps) {
  return (
    <div className="set-row">
      <a href={operatorDashboardAddress + path} {...outsideLink} className="set-head external">
        <span className="set-icon">
          <Icon />
        </span>
        <span className="set-text">
          <b className="set-label">{label}</b>
          <span className="set-hint">{hint}</span>
        </span>
        <ExternalLink className="set-arrow" />
      </a>
    </div>
  );
}
