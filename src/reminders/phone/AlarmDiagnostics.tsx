import { useAtomValue } from "jotai";
import { useEffect, useState } from "react";
import { onAppResume } from "../../native/appResume";
import { requestExactAlarms } from "../../native/localNotifications";
import {
  backgroundRunStatus,
  type ReminderBackgroundStatus,
} from "../../native/reminderBackground";
import { sendTestReminder } from "../../notifications/phone/reminderNotifications";
import { showToast } from "../../state/toast";
import { isToday } from "../../utils/calendarDays";
import { formatDayMonth, formatTime } from "../../utils/czechFormats";
import { alarmStatusAtom } from "../alarmAtoms";
import { ReminderWarning } from "../ReminderWarning";
import "./AlarmDiagnostics.css";
import { openBackgroundSetting } from "./backgroundOffer";

const testReminderDelayMs = 10_000;
const guardStaleMs = 45 * 60_000;
const backgroundStatusPollMs = 60_000;

const testResults = {
  denied: { text: "Telefon oznámení nepustí — povol je v jeho nastavení", duration: 5000 },
  inexact: {
    text: "Zkouška se ozve asi za 10 sekund — bez přesného času ji telefon může opozdit",
    duration: 6000,
  },
  ok: { text: "Zkouška se ozve za 10 sekund, appku můžeš zavřít", duration: 5000 },
};

async function testNotification(): Promise<void> {
  try {
    const { text, duration } = testResults[await sendTestReminder(testReminderDelayMs)];
    showToast(text, { duration });
  } catch {
    showToast("Zkoušku se nepodařilo naplánovat");
  }
}

async function allowExactAlarms(): Promise<void> {
  try {
    if (await requestExactAlarms()) return;
    showToast("Přesný čas zůstal vypnutý — termín může přijít později");
  } catch {
    showToast("Nastavení telefonu se nepodařilo otevřít");
  }
}

function useBackgroundStatus(): ReminderBackgroundStatus {
  const [status, setStatus] = useState<ReminderBackgroundStatus>({
    unrestricted: null,
    lastCheckAt: null,
  });
  useEffect(() => {
    const read = () => backgroundRunStatus().then(setStatus);
    const timer = setInterval(read, backgroundStatusPollMs);
    const stopResume = onAppResume(read);
    read();
    return () => {
      clearInterval(timer);
      stopResume();
    };
  }, []);
  return status;
}

/** Why the phone's notifications may come late or not at all, with the buttons that fix it. */
export function AlarmDiagnostics() {
  const status = useAtomValue(alarmStatusAtom);
  const { unrestricted, lastCheckAt } = useBackgroundStatus();
  return (
    <div className="alarm-diagnostics">
      {status === "denied" && (
        <ReminderWarning>
          Telefon oznámení nepustí, takže ve zvolenou minutu nic nevyskočí. Povol je v nastavení
          telefonu u aplikace Kvelo (Oznámení) a vrať se sem.
        </ReminderWarning>
      )}
      {status === "inexact" && (
        <ReminderWarning fix={{ label: "Povolit přesný čas", run: allowExactAlarms }}>
          Telefon nepustí přesný čas, takže termín může přijít o několik minut později.
        </ReminderWarning>
      )}
      {unrestricted === false && (
        <ReminderWarning fix={{ label: "Povolit běh na pozadí", run: openBackgroundSetting }}>
          Telefon může appku na pozadí uspat — termín se pak ozve později, nebo vůbec. S povoleným
          během na pozadí hlídá telefon termíny i po ukončení appky. Jistotu na minutu dá „Hlídání
          na minutu" v Nastavení → Notifikace — výměnou za trvalé oznámení v liště.
        </ReminderWarning>
      )}
      {status === "failed" && (
        <ReminderWarning>
          Termíny se telefonu nepodařilo předat. Zkus zkoušku níž — když se neozve, restartuj appku.
        </ReminderWarning>
      )}
      {unrestricted !== null && <LastCheck at={lastCheckAt} />}
      <button type="button" className="btn" onClick={testNotification}>
        🔔 Vyzkoušet oznámení telefonu
      </button>
    </div>
  );
}

function LastCheck({ at }: { at: number | null }) {
  if (at === null) {
    return (
      <p className="set-hint">
        Telefon termíny zatím nezkontroloval — první kontrola přijde do čtvrt hodiny od spuštění
        appky.
      </p>
    );
  }
  const time = isToday(at) ? formatTime(at) : `${formatDayMonth(at, true)} ${formatTime(at)}`;
  const text = `Telefon termíny naposledy zkontroloval v ${time}.`;
  if (Date.now() - at <= guardStaleMs) return <p className="set-hint">{text}</p>;
  return (
    <ReminderWarning>
      {text} Od té doby hlídač neběžel — Android ho ruší, když appku zastavíš přes „Vynutit
      zastavení" v nastavení telefonu. Spuštěním appky se rozběhne znovu.
    </ReminderWarning>
  );
}
