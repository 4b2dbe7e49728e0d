/*
 * Shows the update dialog and maps the state of the running update to its texts, progress bar and
 * failure message. The outer component renders nothing until there is an update to offer; the
 * dialog then works from that offer and the run state. While mounted it also tells the rest of the
 * app, through an atom and the busy hook, that an update is mandatory or in progress.
 */
import { useSetAtom } from "jotai";
import { useEffect, useId } from "react";
import { buildConfig } from "../../state/buildConfig";
import { useBusy } from "../../state/busy";
import { BrandMark } from "../controls/BrandMark";
import { ModalDialog } from "../sheets/ModalDialog";
import { useOverlayBackClose } from "../sheets/useOverlayBackClose";
import { mandatoryUpdateAtom } from "./mandatoryUpdate";
import "./UpdatePrompt.css";
import type { UpdateRun } from "./updateAtoms";
import type { UpdateOffer } from "./updateOffers";
import { updateTexts } from "./updateTexts";
import { useAppUpdate } from "./useAppUpdate";

export default function UpdatePrompt() {
  // What remains after taking out the offer and the two actions is the run state, passed on as one
  // object.
  const { update, install, postpone, ...run } = useAppUpdate();
  return update && <UpdateDialog update={update} run={run} install={install} postpone={postpone} />;
}

interface UpdateDialogProps {
  update: UpdateOffer;
  run: UpdateRun;
  install: () => void;
  postpone: () => void;
}

function UpdateDialog({ update, run, install, postpone }: UpdateDialogProps) {
  const titleId = useId();
  const { mandatory, notes } = update;
  const { isReady, isWorking, ...texts } = updateTexts(update, run);
  // Waiting is possible only for an optional update that is not ready yet. This decides both
  // whether the postpone button is rendered and whether Back may postpone.
  const canWait = !mandatory && !isReady;

  const setMandatory = useSetAtom(mandatoryUpdateAtom);
  // The cleanup resets the atom on unmount too, so the mandatory state does not outlive the
  // dialog.
  useEffect(() => {
    setMandatory(mandatory);
    return () => setMandatory(false);
  }, [mandatory, setMandatory]);

  // Progress 0 already counts as busy, because only null means that nothing is running.
  useBusy(run.progress !== null && !run.failed);
  // The handler stays registered even when the dialog may not be postponed; closing then does
  // nothing and the dialog stays.
  useOverlayBackClose(() => canWait && !isWorking && postpone());

  return (
    <ModalDialog
      className={mandatory ? "update-prompt is-mandatory" : "update-prompt"}
      aria-labelledby={titleId}
    >
      <div className="update-card">
        <BrandMark className="update-mark" idPrefix="update" />
        <h2 id={titleId}>{texts.title}</h2>
        <p>{texts.body}</p>
        {notes && <p className="update-notes">{notes}</p>}
        {texts.progress && <UpdateProgress run={run} label={texts.progress} />}
        {texts.hint && <p className="update-hint">{texts.hint}</p>}
        {run.failed && <UpdateFailure update={update} run={run} />}
        <button
          type="button"
          className="btn btn--primary btn--wide"
          disabled={isWorking}
          onClick={install}
        >
          {texts.action}
        </button>
        {canWait && (
          <button type="button" className="btn btn--wide" disabled={isWorking} onClick={postpone}>
            Později
          </button>
        )}
      </div>
    </ModalDialog>
  );
}

function UpdateProgress({ run, label }: { run: UpdateRun; label: string }) {
  // Only the download has a measurable percentage. At 40 in the download phase the bar shows 40;
  // in the install phase `percent` is null, so `aria-valuenow` is left out and the bar is drawn
  // full with the unmeasured style. A download at 0 stays 0, since `??` replaces only null and
  // undefined.
  const percent = run.phase === "download" ? run.progress : null;
  return (
    <div className="update-progress">
      <div
        role="progressbar"
        aria-label={label}
        aria-valuenow={percent ?? undefined}
        className={percent === null ? "is-unmeasured" : undefined}
        style={{ "--value": percent ?? 100 }}
      />
      {label}
    </div>
  );
}

function UpdateFailure({ update, run }: { update: UpdateOffer; run: UpdateRun }) {
  // Without a configured page the hint for a manual install is left out, and only the failure
  // itself is shown.
  const page = buildConfig.DOWNLOAD_PAGE;
  return (
    <div role="alert">
      <p className="update-failure">
        {run.failReason
          ? `Aktualizace se nepovedla: ${run.failReason}`
          : "Aktualizace se nepovedla."}
      </p>
      {update.channel === "play" ? (
        <p className="update-hint">
          Zkus to znovu. Když to nepůjde, otevři Google Play a aktualizuj Kvelo odtud.
        </p>
      ) : (
        page && (
          <p className="update-hint">
            Otevři v prohlížeči <b>{page}</b> a nainstaluj APK ručně.
          </p>
        )
      )}
    </div>
  );
}
