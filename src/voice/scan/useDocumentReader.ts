import { useRef, useState } from "react";
import { askToConfirm } from "../../shell/askToConfirm";
import { appStore, currentState } from "../../state/appState";
import { useBusy } from "../../state/busy";
import { prefsAtom } from "../../state/prefs";
import type { PickedFile } from "../../sync/calls/dictation";
import { requestErrorText } from "../voiceTexts";
import { pickDocument, type ScanSource } from "./pickDocument";

/** The caller's own messages. */
interface ReaderTexts {
  signedOut: string;
  /** Picking the file failed, and the error has no message. */
  failed: string;
  /** The console warning of a failure. */
  warning: string;
}

/** Sends the file and uses the reply. A text as the result is a failure and stays as the status. */
type Work<Outcome> = (
  file: PickedFile,
  setStatus: (status: string) => void,
) => Promise<Outcome | string>;

/** Picks a photo or PDF for the server to read, with the user's consent, one document at a time. */
export function useDocumentReader(texts: ReaderTexts) {
  const [busy, setBusy] = useState(false);
  const [status, setStatus] = useState<string | null>(null);
  const isRunning = useRef(false);
  useBusy(busy);

  async function pickAndSend<Outcome>(source: ScanSource, work: Work<Outcome>) {
    if (currentState().auth.mode !== "logged") return texts.signedOut;
    let file: PickedFile | null = null;
    try {
      file = await pickDocument(source);
      if (!file) return null;
      if (appStore.get(prefsAtom).localPhotosOnly) {
        setStatus("🔒 Čekám na potvrzení odeslání…");
        if (!(await confirmSend(file.mediaType))) return "Nic se neodeslalo.";
      }
      return await work(file, setStatus);
    } catch (error) {
      console.warn(texts.warning, error);
      if (file) return requestErrorText(error);
      return (error instanceof Error && error.message) || texts.failed;
    }
  }

  /** Null when nothing was created; `status` then tells why, unless the user cancelled. */
  async function read<Outcome extends object>(
    source: ScanSource,
    work: Work<Outcome>,
  ): Promise<Outcome | null> {
    if (isRunning.current) return null;
    isRunning.current = true;
    setBusy(true);
    setStatus(null);
    const result = await pickAndSend(source, work);
    isRunning.current = false;
    setBusy(false);
    setStatus(typeof result === "string" ? result : null);
    return typeof result === "string" ? null : result;
  }

  return { busy, status, read };
}

function confirmSend(mediaType: string): Promise<boolean> {
  const [asObject, asSubject] = /pdf/i.test(mediaType) ? ["PDF", "PDF"] : ["fotku", "fotka"];
  return askToConfirm({
    title: `Poslat ${asObject} na server?`,
    text: `Máš zapnuté „Fotky jen v tomto zařízení". Přečíst účtenku, seznam, recept nebo místa na mapě umí jen AI na serveru, takže ${asSubject} teď zařízení opustí. Na serveru se neukládá — po přečtení se zahodí a v aplikaci zůstane jen výsledek.`,
    confirm: "Poslat",
  });
}
