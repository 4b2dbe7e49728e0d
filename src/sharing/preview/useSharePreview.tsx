import { type ReactNode, useEffect, useState } from "react";
import { useAuth } from "../../auth/useAuth";
import type { SharePreviewView } from "../../lists/parts/ListPreview";
import { isAndroidBrowser } from "../../native/platform";
import { EmptyState } from "../../shell/controls/EmptyState";
import { buildConfig } from "../../state/buildConfig";
import { canOpenApp, openListInApp } from "../openInApp";
import { listTokenOfPath, shareLinkPath } from "../pendingLinks";
import "./SharePreview.css";
import { useGuestList } from "./useGuestList";

const handOffWaitMs = 1800;
const app = { webHost: buildConfig.WEB_HOST, applicationId: buildConfig.ANDROID_APP_ID };
const mayHandOff = () => isAndroidBrowser() && canOpenApp(app);

/** On an Android phone the installed app gets the link first, and the page waits a moment for that. */
function useHandOff(token: string | null) {
  const [step, setStep] = useState<"ahead" | "waiting" | "over">(mayHandOff() ? "ahead" : "over");
  useEffect(() => {
    if (!token || !mayHandOff() || !openListInApp(token, app)) return setStep("over");
    setStep("waiting");
    const timer = setTimeout(() => setStep("over"), handOffWaitMs);
    return () => clearTimeout(timer);
  }, [token]);
  return { step, stay: () => setStep("over") };
}

/** What the list pages need to render a share link for a guest. */
export function useSharePreview(routeToken = ""): SharePreviewView {
  const { login, register } = useAuth();
  // The route matches any text.
  const token = listTokenOfPath(shareLinkPath(routeToken)) ?? null;
  const handOff = useHandOff(token);
  const guest = useGuestList(handOff.step === "over" ? token : null);
  const { state } = guest;
  const instead = (placeholder: ReactNode, subtitle?: string) => ({
    placeholder,
    subtitle,
    onUser: login,
  });

  if (!token || state.status === "invalid") {
    const actions: Action[] = [
      ["Přihlásit se", login],
      ["Vytvořit účet", register],
    ];
    if (token && mayHandOff()) {
      actions.unshift(["Otevřít v aplikaci Kvelo", () => openListInApp(token, app, true)]);
    }
    return instead(
      <Placeholder
        emoji="🔗"
        title="Odkaz není platný"
        hint="Košík už nejde otevřít — zeptej se, kdo ti odkaz poslal"
        actions={actions}
      />,
    );
  }
  if (handOff.step === "waiting") {
    return instead(
      <Placeholder
        emoji="🧺"
        title="Otevírám aplikaci…"
        hint="Když se appka neotevře, zůstaneme tady"
        actions={[["Zůstat v prohlížeči", handOff.stay]]}
      />,
      "Načítám…",
    );
  }
  if (state.status === "failed") {
    return instead(
      <Placeholder
        emoji="📡"
        title="Seznam se nenačetl"
        hint={state.reason}
        actions={[["Zkusit znovu", guest.reload]]}
      />,
    );
  }
  if (state.status !== "ready") {
    return instead(
      <Placeholder emoji="🧺" title="Načítám košík…" hint="Chvilku strpení" />,
      "Načítám…",
    );
  }

  const { list, users, owner, canEdit } = state;
  return {
    list,
    users,
    owner,
    // Also given while a change runs: without it the rows would be disabled and lose the focus.
    onToggleItem: canEdit ? guest.toggleItem : undefined,
    onAddItem: canEdit && !list.locked ? guest.addItem : undefined,
    notice: guest.notice && (
      <p className="share-preview-notice" role="alert">
        {guest.notice}
      </p>
    ),
    onUser: login,
  };
}

type Action = [label: string, run: () => unknown];

interface PlaceholderProps {
  emoji: string;
  title: string;
  hint: string;
  /** The first is the main one. */
  actions?: Action[];
}

function Placeholder({ actions = [], ...texts }: PlaceholderProps) {
  return (
    <div className="share-preview-block">
      <EmptyState {...texts} />
      {actions.map(([label, run], index) => (
        <button
          key={label}
          type="button"
          className={index === 0 ? "btn btn--primary" : "btn"}
          onClick={() => run()}
        >
          {label}
        </button>
      ))}
    </div>
  );
}
