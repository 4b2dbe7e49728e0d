import { Page } from "framework7-react";
import { BottomNavPicker } from "../../settings/BottomNavPicker";
import "../../shell/controls/SettingsRow.css";
import { SubHeader } from "../../shell/navigation/SubHeader";
import { useNavigation } from "../../shell/navigation/useNavigation";
import { maxBottomNavModules } from "../../shell/routes/bottomNavModules";
import { useSettings } from "../../state/useSettings";

export default function BottomNavSettingsPage() {
  const { up } = useNavigation();
  const { prefs, setPrefs } = useSettings();
  return (
    <Page name="bottomNavSettings">
      <SubHeader
        title="Spodní menu"
        subtitle={`Domů, Komunita + až ${maxBottomNavModules} modulů`}
        onBack={up}
      />
      <div className="section-title">
        <h2>Moduly</h2>
      </div>
      <p className="settings-group-hint">
        Vyber, které moduly uvidíš ve spodním pruhu vedle Domů. Domů je vždy první a Komunita vždy
        uprostřed — ty se nevypínají. Nejvíc {maxBottomNavModules} další — víc by se do pruhu
        nevešlo. Pořadí mění šipky u zapnutých. Co není ve spodním menu, zůstává ve Více funkcí na
        Domů.
      </p>
      <BottomNavPicker
        value={prefs.bottomNavModules}
        onChange={(bottomNavModules) => setPrefs({ bottomNavModules })}
      />
    </Page>
  );
}
