import { Page } from "framework7-react";
import { MoveTasksGroup } from "../../calendar/phone/MoveTasksGroup";
import {
  DefaultCalendarGroup,
  ReadingGroup,
  WebConsentGroup,
} from "../../calendar/phone/settingsGroups";
import { useDeviceCalendarAccess } from "../../calendar/phone/useDeviceCalendarAccess";
import { useDeviceCalendarSettings } from "../../calendar/phone/useDeviceCalendarSettings";
import { SettingsNote } from "../../shell/controls/SettingsRow";
import { SubHeader } from "../../shell/navigation/SubHeader";
import { useNavigation } from "../../shell/navigation/useNavigation";
import { buildConfig } from "../../state/buildConfig";

export default function GoogleCalendarSettingsPage() {
  const { up } = useNavigation();
  const { allowed } = useDeviceCalendarAccess();
  const settings = useDeviceCalendarSettings(allowed);

  return (
    <Page name="googleCalendarSettings">
      <SubHeader
        title="Kalendáře z telefonu"
        subtitle="Čtení, úpravy a přidávání událostí"
        onBack={up}
      />
      {allowed && <ReadingGroup settings={settings} />}
      {allowed && settings.calendars.length > 0 && (
        <>
          <WebConsentGroup settings={settings} />
          <MoveTasksGroup settings={settings} />
        </>
      )}
      <SettingsNote>
        Vybrané události uvidíš v kalendáři Zelvio. Ťuknutím je upravíš nebo smažeš přímo v
        kalendáři telefonu. Bez volby „na počítači“ zůstávají jejich údaje jen v telefonu. Kalendář
        s touto volbou se ukládá i na server, abys ho viděl, upravil i doplnil na{" "}
        {buildConfig.WEB_HOST}; úpravy a nové události z počítače se zapíšou sem, až Zelvio otevřeš.
      </SettingsNote>
      {allowed && <DefaultCalendarGroup settings={settings} />}
    </Page>
  );
}
