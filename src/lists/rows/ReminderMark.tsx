import { useAtomValue } from "jotai";
import { useHaptics } from "../../shell/haptics/useHaptics";
import { BellIcon, BellOffIcon } from "../../shell/icons";
import { snoozeFireTimesAtom } from "../../state/interfaceAtoms";
import { showToast } from "../../state/toast";
import type { ListItem } from "../../state/types";
import { formatTime } from "../../utils/czechFormats";

/** The bell of a dated item; while its reminder is snoozed, the button that cancels the snooze. */
export function ReminderMark({ item }: { item: ListItem }) {
  const snoozedUntil = useAtomValue(snoozeFireTimesAtom)[item.id];
  if (snoozedUntil) return <SnoozeButton item={item} until={snoozedUntil} />;
  const text = item.remindEnabled ? "Připomenutí zapnuté" : "Bez připomenutí";
  const Icon = item.remindEnabled ? BellIcon : BellOffIcon;
  return (
    <span role="img" aria-label={text} title={text}>
      <Icon size={13} />
    </span>
  );
}

function SnoozeButton({ item, until }: { item: ListItem; until: number }) {
  const { impact } = useHaptics();
  const cancel = async () => {
    impact();
    try {
      const { cancelReminderSnooze } = await import("../../notifications/phone/snoozes");
      await cancelReminderSnooze(item.id);
      showToast("Odložená připomínka zrušena");
    } catch {
      showToast("Odloženou připomínku se nepodařilo zrušit");
    }
  };
  return (
    <button
      type="button"
      className="snooze"
      data-item-remind
      title="Připomínka odložená — ťuknutím ji zrušíš"
      aria-label={`Zrušit odloženou připomínku ${item.name}`}
      onClick={cancel}
    >
      ⏰ odloženo {formatTime(until)} ✕
    </button>
  );
}
