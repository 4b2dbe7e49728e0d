import { Page } from "framework7-react";
import { CheckStageList } from "../../lists/parts/CheckStageList";
import { SubHeader } from "../../shell/navigation/SubHeader";
import { useNavigation } from "../../shell/navigation/useNavigation";
import { checkStageChainText } from "../../state/checkStages";
import { useSettings } from "../../state/useSettings";
import "./CheckStagesPage.css";

export default function CheckStagesPage() {
  const { up } = useNavigation();
  const { prefs } = useSettings();
  return (
    <Page name="check-stages">
      <SubHeader title="Fáze odškrtnutí" subtitle={checkStageChainText(prefs)} onBack={up} />
      <div className="section-title">
        <h2>Fáze</h2>
      </div>
      <p className="check-stages-hint">
        Každé ťuknutí na položku v košíku, v Seznamu nebo v kalendáři ji posune o fázi dál, poslední
        fáze ji odškrtne. Položka v mezifázi zůstává na svém místě a u názvu má ikonu a název fáze —
        uvidí ji i ostatní ve sdíleném košíku. Bez dalších fází odškrtne položku hned první ťuknutí.
        Fáze platí jen v tomhle zařízení.
      </p>
      <CheckStageList />
    </Page>
  );
}
