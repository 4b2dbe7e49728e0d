/*
 * Lists the publishing requirements with a mark for met or unmet, and makes a row tappable if it
 * names a fix. The rows arrive already judged; this component merely maps their fix names to
 * labels and actions. Some fixes navigate to a page, one swaps the sheet for the list's editor,
 * and login closes the sheet first.
 */
import { useAuth } from "../../auth/useAuth";
import { useNavigation } from "../../shell/navigation/useNavigation";
import "./PublishChecklist.css";
import type { PublishFix, PublishRequirement } from "./publishRules";

interface PublishChecklistProps {
  listId: string;
  rows: PublishRequirement[];
  closeSheet: () => void;
}

export function PublishChecklist({ listId, rows, closeSheet }: PublishChecklistProps) {
  const { navigate, replaceSheet } = useNavigation();
  const { login } = useAuth();
  // The Record type demands an entry for every PublishFix, so a new kind of fix doesn't compile
  // until it gets a label and an action here.
  const fixes: Record<PublishFix, { label: string; run: () => void }> = {
    login: {
      label: "Přihlásit se",
      run() {
        // The sheet goes before the login starts, so it isn't left open over it.
        closeSheet();
        login();
      },
    },
    profile: { label: "Nastavit v profilu", run: () => navigate("editProfile") },
    edit: { label: "Upravit název", run: () => replaceSheet("listEdit", { id: listId }) },
    trash: { label: "Otevřít koš", run: () => navigate("trash") },
  };
  return (
    <ul className="pane row-group publish-checklist">
      {rows.map(({ id, label, ok, hint, fix }) => {
        // Built once, since the same content goes into a button or, without a fix, into a plain
        // div that offers no tap.
        const content = (
          <>
            <span
              className="publish-checklist-mark"
              role="img"
              aria-label={ok ? "Splněno" : "Nesplněno"}
            >
              {ok ? "✓" : "✕"}
            </span>
            <span className="set-text">
              <span className="set-label">{label}</span>
              {hint && <span className="set-hint">{hint}</span>}
              {fix && <span className="publish-checklist-fix">{fixes[fix].label}</span>}
            </span>
          </>
        );
        return (
          <li key={id} className="set-row" data-ok={ok}>
            {fix ? (
              <button type="button" className="set-head" onClick={fixes[fix].run}>
                {content}
              </button>
            ) : (
              <div className="set-head">{content}</div>
            )}
          </li>
        );
      })}
    </ul>
  );
}
