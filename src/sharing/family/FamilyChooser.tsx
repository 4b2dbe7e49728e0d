import { type Ref, type SubmitEvent, useState } from "react";
import { useAuth } from "../../auth/useAuth";
import { EmptyState } from "../../shell/controls/EmptyState";
import { SettingsGroup, SettingsNote, SettingsRow } from "../../shell/controls/SettingsRow";
import { PlusIcon } from "../../shell/icons";
import { useNavigation } from "../../shell/navigation/useNavigation";
import { useIsDesktop } from "../../shell/useIsDesktop";
import "./family.css";
import { familyEmoji, familyLimitText, familyTexts, memberCountText } from "./familyTexts";
import type { Families } from "./useFamilies";

/** What the phone and the classic desktop show in place of families that aren't loaded. */
export function FamilyWaiting({ status }: { status: "signedOut" | "loading" | "failed" }) {
  const { login } = useAuth();
  if (status === "loading") return <EmptyState emoji="⏳" title="Načítám…" />;
  if (status === "failed") return <EmptyState emoji={familyEmoji} title={familyTexts.loadFailed} />;
  return (
    <div className="family-sign-in">
      <EmptyState
        emoji={familyEmoji}
        title={familyTexts.signedOutTitle}
        hint={familyTexts.signedOutHint}
      />
      <button type="button" className="btn btn--primary btn--wide" onClick={login}>
        Přihlásit se
      </button>
    </div>
  );
}

export function FamilyCards({ page }: { page: Families }) {
  return (
    <ul className="family-cards">
      {page.families.map((family) => (
        <li key={family.id} className="pane" aria-current={family === page.shown || undefined}>
          <SettingsRow
            icon={family.isOwner ? "👑" : familyEmoji}
            label={family.name}
            hint={memberCountText(family) + (family.isOwner ? " · zakládáš ji ty" : "")}
            arrow
            onClick={() => page.select(family.id)}
          />
        </li>
      ))}
    </ul>
  );
}

interface AddFamilyProps {
  page: Families;
  codeField?: Ref<HTMLInputElement>;
}

/** Creating or joining a family, or a note that the limit is reached. */
export function AddFamily({ page, codeField }: AddFamilyProps) {
  const { navigate } = useNavigation();
  // The desktop has its main button in the header.
  const isDesktop = useIsDesktop();
  const [code, setCode] = useState("");
  if (!page.mayAdd) {
    return page.familyLimit > 0 && <SettingsNote>{familyLimitText(page.familyLimit)}</SettingsNote>;
  }

  const join = async (event: SubmitEvent) => {
    event.preventDefault();
    if (await page.join(code)) setCode("");
  };
  return (
    <>
      <section>
        <div className="section-title">
          <h2>Nová rodina</h2>
        </div>
        <button
          type="button"
          className={isDesktop ? "btn btn--wide" : "btn btn--wide btn--primary"}
          disabled={page.busy}
          onClick={() => navigate("familyNew")}
        >
          <PlusIcon />
          Přidat rodinu
        </button>
      </section>
      <SettingsGroup title="Mám kód pozvánky">
        <SettingsRow icon="🔑" label="Kód z pozvánky">
          <form className="family-form" onSubmit={join}>
            <input
              ref={codeField}
              className="field family-form__code"
              aria-label="Kód z pozvánky"
              placeholder={familyTexts.sampleCode}
              data-draft=""
              autoCapitalize="characters"
              autoComplete="off"
              autoCorrect="off"
              spellCheck={false}
              enterKeyHint="go"
              value={code}
              onChange={(event) => setCode(event.target.value)}
            />
            <button type="submit" className="btn" disabled={page.busy}>
              Připojit se
            </button>
          </form>
        </SettingsRow>
      </SettingsGroup>
    </>
  );
}
