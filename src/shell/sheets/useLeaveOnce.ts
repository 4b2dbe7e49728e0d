import { useEffect, useEffectEvent, useRef } from "react";
import { showToast } from "../../state/toast";
import type { UnsavedChangesTexts } from "../askAboutChanges";
import { useHaptics } from "../haptics/useHaptics";
import { useUnsavedChangesGuard } from "./useUnsavedChangesGuard";

/** At start-up a missing record may still be loading. */
const missingRecordGraceMs = 500;

interface Editor {
  isChanged: boolean;
  /** Whether the edited record is missing now, and whether it was there before. */
  isGone: boolean;
  wasThere: boolean;
  /** The toast when somebody else has deleted the record. */
  goneText: string;
  /** Returns false when saving failed. */
  save: () => boolean;
  /** Texts of the "unsaved changes" dialog. */
  unsavedDialog: UnsavedChangesTexts;
  goBack: () => Promise<void>;
}

/** Leaves an editor exactly once: after a save, a discard, or when its record disappears. */
export function useLeaveOnce(editor: Editor) {
  const { isChanged, isGone, wasThere, goneText, save, unsavedDialog, goBack } = editor;
  const { impact } = useHaptics();
  const left = useRef(false);

  const leave = async () => {
    if (left.current) return;
    left.current = true;
    await goBack();
  };

  const saveWithImpact = () => {
    const isSaved = save();
    if (isSaved) impact();
    return isSaved;
  };
  const saveAndLeave = () => {
    if (saveWithImpact()) leave();
  };

  const mayClose = useUnsavedChangesGuard({
    ...unsavedDialog,
    isChanged,
    onSave: saveWithImpact,
    onLeave: leave,
  });

  /** With unsaved changes it returns false and shows the confirm dialog. */
  const canClose = (goOn?: () => void): boolean => {
    if (left.current) return false;
    left.current = mayClose(goOn);
    return left.current;
  };

  const leaveByItself = useEffectEvent(() => {
    if (wasThere && !left.current) showToast(goneText);
    leave();
  });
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
