import { useEffect, useEffectEvent, useRef } from "react";
import { askAboutChanges } from "../askAboutChanges";
import { useHaptics } from "../haptics/useHaptics";

/** A record that was never there may still be on its way when the app starts. */
const missingRecordGraceMs = 500;

interface Editor {
  isChanged: boolean;
  /** Whether the edited record is missing now, and whether it was there before. */
  isGone: boolean;
  wasThere: boolean;
  /** False when the form could not be written. */
  save: () => boolean;
  /** Asked before unsaved changes are dropped. */
  question: Parameters<typeof askAboutChanges>[0];
  goBack: () => void;
}

/** Leaves an editor exactly once: after a save, a discard, or when its record disappears. */
export function useLeaveOnce({ isChanged, isGone, wasThere, save, question, goBack }: Editor) {
  const { impact } = useHaptics();
  const left = useRef(false);
  const asking = useRef(false);

  const leave = () => {
    if (left.current) return;
    left.current = true;
    goBack();
  };

  const saveAndLeave = () => {
    if (!save()) return;
    impact();
    leave();
  };

  const askBeforeLeaving = async () => {
    if (asking.current) return;
    asking.current = true;
    const answer = await askAboutChanges(question);
    asking.current = false;
    if (answer === "save") saveAndLeave();
    if (answer === "discard") leave();
  };

  /** Whether the frame may go. With unsaved changes it stays, and the user is asked. */
  const canClose = (): boolean => {
    if (left.current) return false;
    if (isChanged) askBeforeLeaving();
    else left.current = true;
    return !isChanged;
  };

  const leaveByItself = useEffectEvent(leave);
  useEffect(() => {
    if (!isGone) return;
    const timer = setTimeout(() => leaveByItself(), wasThere ? 0 : missingRecordGraceMs);
    return () => clearTimeout(timer);
  }, [isGone, wasThere]);

  /** For a caller that navigates away by itself. */
  const markLeft = () => {
    left.current = true;
  };

  return { leave, saveAndLeave, canClose, markLeft };
}
