import { useAtomValue } from "jotai";
import { type ComponentProps, type KeyboardEvent, useEffect } from "react";
import { hapticTap } from "../../native/hapticTap";
import { ProgressRing } from "../../shell/controls/ProgressRing";
import { MicIcon, MicOffIcon } from "../../shell/icons";
import type { PageContext } from "../../shell/navigation/pageContext";
import { navigation } from "../../shell/navigation/useNavigation";
import { useBusy } from "../../state/busy";
import { voiceAtom } from "../../state/prefs";
import { registerVoiceButton } from "../dictation/resultLine";
import "./FabVoice.css";
import { dictationTargetListId, useDictationControls } from "./useDictationControls";
import { type QueueProgress, useQueueProgress } from "./useQueueProgress";
import { VoiceTip } from "./VoiceTip";

/** The voice button with its bubble and the progress of the queue. */
export default function FabVoice({ page }: { page: PageContext }) {
  const { quickList, pushToTalk } = useAtomValue(voiceAtom);
  const { buttonRef, intake, startDictation, finishDictation, isForList } = useDictationControls(
    page,
    pushToTalk,
  );
  const progress = useQueueProgress();
  useBusy(progress !== null);
  useEffect(registerVoiceButton, []);

  const { recording } = intake;
  const recordsDirectly = quickList || recording || page.isPlainMap || page.recipeId !== null;
  const ring = recordsDirectly && !recording && !progress?.several ? progress : null;
  const action = actionLabel({ recording, pushToTalk, busy: !!progress, inMap: page.isPlainMap });

  const tap = () => {
    if (!recording) return startDictation();
    hapticTap();
    finishDictation();
  };
  const button: ComponentProps<"button"> = recordsDirectly
    ? {
        "aria-label": ring ? `${ring.spokenStatus}. ${action}` : action,
        ...(pushToTalk ? holdHandlers(startDictation, finishDictation) : { onClick: tap }),
      }
    : { "aria-label": "Hlasový asistent", onClick: () => openVoicePage(page) };
  const look = recording ? "is-listening" : ring ? "is-processing" : "";

  return (
    <div className="voice-dock">
      <VoiceTip intake={intake} showsStatus={isForList} />
      {progress && !ring && <QueueIndicator {...progress} />}
      <button
        ref={buttonRef}
        type="button"
        className={`fab-voice ${look}`}
        data-map={page.isPlainMap}
        {...button}
      >
        {ring ? (
          <>
            <ProgressRing value={ring.percent} />
            {ring.percent}%
          </>
        ) : recording ? (
          <MicOffIcon />
        ) : (
          <MicIcon />
        )}
      </button>
    </div>
  );
}

function openVoicePage(page: PageContext): void {
  hapticTap();
  if (page.path === "/recipes") navigation.navigate("recipeVoice");
  else navigation.navigate("voice", { listId: dictationTargetListId(page) ?? undefined });
}

type ButtonState = Record<"recording" | "pushToTalk" | "busy" | "inMap", boolean>;

function actionLabel({ recording, pushToTalk, busy, inMap }: ButtonState): string {
  if (recording) return pushToTalk ? "Nahrávám… pusť pro konec" : "Zastavit nahrávání";
  const verb = pushToTalk ? "Podrž" : "Ťukni";
  const what = inMap ? "diktát míst" : pushToTalk ? "nahrávání" : "diktát";
  return busy ? `${verb} pro další ${what} — předchozí se zpracovává` : `${verb} pro ${what}`;
}

/** Push-to-talk, by pointer and by Space or Enter. */
function holdHandlers(press: () => void, release: () => void): ComponentProps<"button"> {
  const onHoldKey = (then: () => void) => (event: KeyboardEvent) => {
    if ((event.key === " " || event.key === "Enter") && !event.repeat) then();
  };
  return {
    onPointerDown(event) {
      if (event.button !== 0) return;
      event.preventDefault();
      // A touch is captured by the button, which would hide that the finger has left it.
      event.currentTarget.releasePointerCapture(event.pointerId);
      press();
    },
    onPointerUp: release,
    onPointerLeave: release,
    onPointerCancel: release,
    onContextMenu: (event) => event.preventDefault(),
    onKeyDown: onHoldKey(press),
    onKeyUp: onHoldKey(release),
    onBlur: release,
  };
}

function QueueIndicator({ percent, badge, spokenStatus }: QueueProgress) {
  return (
    <div className="voice-progress" role="img" aria-label={spokenStatus}>
      <ProgressRing value={percent} />
      {percent}%<span className="count-badge">{badge > 9 ? "9+" : badge}</span>
    </div>
  );
}
