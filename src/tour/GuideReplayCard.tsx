import { useSetAtom } from "jotai";
import { useHaptics } from "../shell/haptics/useHaptics";
import { guideOpenAtom } from "./guideAtoms";
import "./GuideReplayCard.css";

/** The desktop addresses the user formally. */
export function GuideReplayCard({ formal = false }: { formal?: boolean }) {
  const setOpen = useSetAtom(guideOpenAtom);
  const { impact } = useHaptics();
  const open = () => {
    impact();
    setOpen(true);
  };
  return (
    <button type="button" className="pane guide-card" onClick={open}>
      <span className="set-icon" aria-hidden>
        🧭
      </span>
      <span className="set-text">
        <span className="set-label">Zobrazit průvodce</span>
        <span className="set-hint">
          {formal ? "Projděte" : "Projdi"} si znovu ukázky toho, co aplikace umí.
        </span>
      </span>
      <span className="guide-go">Spustit</span>
    </button>
  );
}
