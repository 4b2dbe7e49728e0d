import { Page } from "framework7-react";
import { CycleDiaryForm } from "../../cycle/CycleDiaryForm";
import { CycleNoticeSettings } from "../../cycle/CycleNoticeSettings";
import { CycleParameters } from "../../cycle/CycleParameters";
import { useMenstrualCycle } from "../../cycle/useMenstrualCycle";
import { Segmented } from "../../shell/controls/rowControls";
import { SettingsGroup, SettingsNote, SwitchRow } from "../../shell/controls/SettingsRow";
import { SubHeader } from "../../shell/navigation/SubHeader";
import { useNavigation } from "../../shell/navigation/useNavigation";
import "./CycleSettingsPage.css";

const genders = [
  { value: "female", label: "♀️ Žena" },
  { value: "male", label: "♂️ Muž" },
  { value: null, label: "Nezadáno" },
];

export default function CycleSettingsPage() {
  const { gender, setGender, canTrack, isEnabled, setSettings } = useMenstrualCycle();
  const { up } = useNavigation();
  return (
    <Page name="cycleSettings" className="cycle-page">
      <SubHeader title="Menstruační cyklus" subtitle="Soukromé — vidíš jen ty" onBack={up} />
      <div className="section-title">
        <h2>Pohlaví</h2>
      </div>
      <Segmented
        label="Pohlaví"
        options={genders}
        value={gender}
        onChange={(chosen) => setGender(chosen === gender ? null : chosen)}
      />
      <SettingsNote>
        {canTrack
          ? "Volitelné. Menstruační cyklus se nabízí jen při pohlaví Žena."
          : "Menstruační cyklus je dostupný jen při pohlaví Žena."}
      </SettingsNote>
      {canTrack && (
        <SettingsGroup title="Sledování">
          <SwitchRow
            icon="🩸"
            label="Sledovat cyklus"
            hint={isEnabled ? "Zobrazuje se v kalendáři" : "Vypnuto"}
            info="Zapne predikci menstruace, plodných dní a ovulace v kalendáři. Data jsou jen tvoje — rodina ani sdílený kalendář je neuvidí."
            on={isEnabled}
            onToggle={(on) => setSettings({ isEnabled: on })}
          />
        </SettingsGroup>
      )}
      {isEnabled && (
        <>
          <CycleParameters />
          <CycleNoticeSettings />
          <CycleDiaryForm />
        </>
      )}
      <SettingsNote>
        Data cyklu jsou soukromá. Nikdo z rodiny ani ze sdíleného kalendáře je neuvidí. V kalendáři
        se míchají s nákupy a připomínkami jen u tebe.
      </SettingsNote>
    </Page>
  );
}
