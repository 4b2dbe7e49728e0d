import { Page } from "framework7-react";
import { type RefObject, useRef } from "react";
import { AddFamily, FamilyCards, FamilyWaiting } from "../../sharing/family/FamilyChooser";
import { FamilyDetail } from "../../sharing/family/FamilyDetail";
import { isFull } from "../../sharing/family/familyRules";
import { familyEmoji } from "../../sharing/family/familyTexts";
import { useFamilies } from "../../sharing/family/useFamilies";
import { EmptyState } from "../../shell/controls/EmptyState";
import { SettingsNote } from "../../shell/controls/SettingsRow";
import { SubHeader } from "../../shell/navigation/SubHeader";
import { useNavigation } from "../../shell/navigation/useNavigation";
import "./FamilyPage.css";

function reveal({ current: field }: RefObject<HTMLInputElement | null>): void {
  field?.focus({ preventScroll: true });
  field?.scrollIntoView({ behavior: "smooth", block: "center" });
}

export default function FamilyPage() {
  const { navigate, up } = useNavigation();
  const page = useFamilies({ alwaysShowsOne: true });
  const { status, families, shown, mayAdd, busy } = page;
  const codeField = useRef<HTMLInputElement>(null);
  const emailField = useRef<HTMLInputElement>(null);

  const actions = (
    <>
      {mayAdd && (
        <button type="button" className="btn btn--text" onClick={() => reveal(codeField)}>
          Mám kód pozvánky
        </button>
      )}
      {shown?.isOwner && !isFull(shown) && (
        <button
          type="button"
          className="btn btn--primary"
          disabled={busy}
          onClick={() => reveal(emailField)}
        >
          Pozvat člena
        </button>
      )}
      {mayAdd && !shown?.isOwner && (
        <button
          type="button"
          className="btn btn--primary"
          disabled={busy}
          onClick={() => navigate("familyNew")}
        >
          Přidat rodinu
        </button>
      )}
    </>
  );
  return (
    <Page name="family" className="desk-page">
      <SubHeader title="Rodina" onBack={up} extra={actions} />
      {status !== "loaded" ? (
        <FamilyWaiting status={status} />
      ) : (
        <div className="desk-family">
          <div className="desk-family__side">
            <div className="section-title">
              <h2>Moje rodiny ({families.length})</h2>
            </div>
            {families.length === 0 ? (
              <SettingsNote>
                Zatím žádná rodina. Založ ji tlačítkem níž, nebo se připoj kódem pozvánky.
              </SettingsNote>
            ) : (
              <FamilyCards page={page} />
            )}
            <AddFamily page={page} codeField={codeField} />
          </div>
          {shown ? (
            <FamilyDetail key={shown.id} page={page} family={shown} emailField={emailField} />
          ) : (
            <EmptyState
              emoji={familyEmoji}
              title="Vyber rodinu"
              hint="Vlevo klikni na rodinu, nebo si nějakou založ."
            />
          )}
        </div>
      )}
    </Page>
  );
}
