import { Page } from "framework7-react";
import { useEffect, useState } from "react";
import { useMenstrualCycle } from "../../cycle/useMenstrualCycle";
import { reminderGuardAvailable } from "../../native/reminderBackground";
import { notificationSettingGroups } from "../../notifications/notificationSettingGroups";
import { SettingsGroup, SettingsNote, SwitchRow } from "../../shell/controls/SettingsRow";
import { SubHeader } from "../../shell/navigation/SubHeader";
import { useNavigation } from "../../shell/navigation/useNavigation";
import { useNotificationPrefs } from "../../state/notificationPrefs";

export default function NotificationSettingsPage() {
  const { notificationPrefs: prefs, setNotificationPrefs, isAllowed } = useNotificationPrefs();
  const { canTrack } = useMenstrualCycle();
  const { up } = useNavigation();
  const [hasGuard, setHasGuard] = useState(false);
  useEffect(() => {
    reminderGuardAvailable().then(setHasGuard);
  }, []);

  return (
    <Page name="notificationSettings">
      <SubHeader title="Notifikace" subtitle="Na co chceš upozorňovat" onBack={up} />
      <SettingsGroup title="Obecné">
        <SwitchRow
          icon="🔔"
          iconClass="sky"
          label="Upozornění zapnuta"
          hint="Master vypínač pro všechna upozornění"
          info="Vypne všechna upozornění v aplikaci najednou. Jednotlivé typy níž zůstanou uložené — po zapnutí se zase uplatní. Platí pro schránku a pro upozornění, když je appka otevřená."
          on={prefs.enabled}
          onToggle={(enabled) => setNotificationPrefs({ enabled })}
        />
      </SettingsGroup>
      {notificationSettingGroups(canTrack).map(({ title, hint, items }) => (
        <SettingsGroup key={title} title={title} hint={hint} dim={!prefs.enabled}>
          {items.map(({ key, ...row }) => (
            <SwitchRow
              key={key}
              {...row}
              on={prefs[key]}
              onToggle={(on) => setNotificationPrefs({ [key]: on })}
            />
          ))}
        </SettingsGroup>
      ))}
      {hasGuard && (
        <>
          <SettingsGroup title="Přesnost připomínek" dim={!isAllowed("reminder")}>
            <SwitchRow
              icon="🎯"
              iconClass="sky"
              label="Hlídání na minutu"
              hint="Termín zazvoní přesně, i když appka neběží"
              info='Telefon hlídá termíny nejčastěji po 15 minutách, takže když upozornění mezitím zahodí (hlavně Xiaomi, Samsung a Huawei), ozve se termín až do čtvrthodiny po zvolené minutě. Zapnuté hlídání to ohlídá na minutu — cenou je trvalé oznámení „Kvelo hlídá termíny" v liště, které nejde schovat. Baterii to ubírá málo: appka se probouzí jen na zvolenou minutu, nehledá nic dokola.'
              on={isAllowed("reminder") && prefs.reminderGuard}
              onToggle={(reminderGuard) => setNotificationPrefs({ reminderGuard })}
            />
          </SettingsGroup>
          <SettingsNote>
            Trvalé oznámení v liště je podmínka systému — bez něj Android appku hlídat nenechá.
          </SettingsNote>
        </>
      )}
      <SettingsNote>Upozorňuje se jen na změny od ostatních. Vlastní akce se nehlásí.</SettingsNote>
    </Page>
  );
}
