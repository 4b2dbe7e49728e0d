import { chooseFromActionSheet, showAlert } from "../../shell/askToChoose";
import { askToConfirm } from "../../shell/askToConfirm";
import { SettingsGroup, SettingsRow } from "../../shell/controls/SettingsRow";
import { showToast } from "../../state/toast";
import { calendarTitle, type PhoneCalendar } from "./calendars";
import { deviceEventEditor } from "./eventEditor";
import { formatEventCount, moveTexts, useMoveCalendarTasks } from "./moveTasks";
import { DeviceCalendarPermissionError } from "./permissions";
import type { DeviceCalendarSettings } from "./useDeviceCalendarSettings";

const { title } = moveTexts;
const permissionNotice = {
  title,
  text: "Zelvio potřebuje povolení k zápisu do kalendáře telefonu. Povolíš ho v nastavení aplikace.",
};

async function chooseCalendar(openSettings: () => void): Promise<PhoneCalendar | null> {
  try {
    const calendars = await deviceEventEditor().writableCalendars();
    const options = calendars.map((value) => ({ value, label: calendarTitle(value) }));
    if (options.length) return chooseFromActionSheet("Do kterého kalendáře?", options);
    showAlert({ title, text: "V telefonu není kalendář, do kterého jde zapisovat." });
  } catch (error) {
    if (!(error instanceof DeviceCalendarPermissionError)) {
      showToast("Kalendáře telefonu se nepodařilo načíst.");
    } else if (await askToConfirm(permissionNotice)) openSettings();
  }
  return null;
}

/** On the phone: moves the tasks of the app's calendar into one of the phone's. */
export function MoveTasksGroup({ settings }: { settings: DeviceCalendarSettings }) {
  const { count, isMoving, move } = useMoveCalendarTasks();
  const canMove = count > 0 && !isMoving && !settings.busy;

  async function askAndMove(): Promise<void> {
    const calendar = await chooseCalendar(settings.openSettings);
    if (!calendar) return;
    const name = calendarTitle(calendar);
    const text = `${moveTexts.confirmation(count, name)} ${moveTexts.consequences}`;
    if (!(await askToConfirm({ title, text }))) return;
    try {
      const moved = await move(calendar.id);
      showToast(
        moved < count
          ? moveTexts.partly(moved, count)
          : `Přesunuto do kalendáře „${name}“: ${formatEventCount(moved)}`,
      );
    } catch (error) {
      if (error instanceof DeviceCalendarPermissionError) showAlert(permissionNotice);
      else showToast(moveTexts.failed);
    }
  }

  return (
    <SettingsGroup>
      <SettingsRow
        icon="📤"
        iconClass="sky"
        label={isMoving ? "Přesouvám události…" : moveTexts.label}
        hint={moveTexts.offer(count)}
        arrow={canMove}
        onClick={canMove ? askAndMove : undefined}
      />
    </SettingsGroup>
  );
}
