import { type Ref, type SubmitEvent, useRef, useState } from "react";
import { flushSync } from "react-dom";
import { askToConfirm } from "../../shell/askToConfirm";
import { SettingsGroup, SettingsRow } from "../../shell/controls/SettingsRow";
import { TrashIcon } from "../../shell/icons";
import { useIsDesktop } from "../../shell/useIsDesktop";
import type { Family, FamilyInvite, FamilyMember } from "../../sync/calls/families";
import "./family.css";
import { isFull, maxFamilyNameLength } from "./familyRules";
import {
  familyConfirmations,
  familyEmoji,
  familyTexts,
  memberCountText,
  validUntilText,
} from "./familyTexts";
import { shareInvite } from "./shareInvite";
import type { Families } from "./useFamilies";

interface FamilyProps {
  page: Families;
  family: Family;
}

interface FamilyDetailProps extends FamilyProps {
  emailField?: Ref<HTMLInputElement>;
}

/** One family on the phone and the classic desktop. Key it by the family, so that its fields reset. */
export function FamilyDetail({ page, family, emailField }: FamilyDetailProps) {
  const isDesktop = useIsDesktop();
  const quitTexts = familyConfirmations.quit(family);
  const quit = async () =>
    (await askToConfirm({ ...quitTexts, deletes: true })) && page.quit(family);
  return (
    <div className="family-detail">
      <Head page={page} family={family} />
      <div className="family-detail__columns">
        <Members page={page} family={family} />
        {family.isOwner && (
          <div>
            {family.invites.length > 0 && <Invites page={page} family={family} />}
            <InviteForm page={page} family={family} emailField={emailField} />
          </div>
        )}
      </div>
      <button
        type="button"
        className="btn btn--danger family-detail__quit"
        disabled={page.busy}
        onClick={quit}
      >
        {isDesktop ? `${quitTexts.title} ${family.name}` : quitTexts.title}
      </button>
    </div>
  );
}

function selectOnMount(field: HTMLInputElement | null): void {
  field?.focus();
  field?.select();
  field?.scrollIntoView({ block: "nearest" });
}

function Head({ page, family }: FamilyProps) {
  /** Null while the rename field is closed. */
  const [name, setName] = useState<string | null>(null);
  const renameButton = useRef<HTMLButtonElement>(null);
  const close = () => {
    flushSync(() => setName(null));
    renameButton.current?.focus();
  };
  const save = async (event: SubmitEvent) => {
    event.preventDefault();
    if (await page.rename(family, name ?? "")) close();
  };
  return (
    <div className="pane family-head">
      <span className="family-head__emoji" aria-hidden>
        {familyEmoji}
      </span>
      {name === null ? (
        <div className="family-head__text">
          <div>
            <h2>{family.name}</h2>
            <p>{memberCountText(family)}</p>
          </div>
          {family.isOwner && (
            <button
              ref={renameButton}
              type="button"
              className="btn btn--text"
              disabled={page.busy}
              onClick={() => setName(family.name)}
            >
              Přejmenovat
            </button>
          )}
        </div>
      ) : (
        <form className="family-form" onSubmit={save}>
          <input
            ref={selectOnMount}
            className="field"
            aria-label="Název rodiny"
            placeholder={familyTexts.sampleName}
            data-draft=""
            maxLength={maxFamilyNameLength}
            autoComplete="off"
            enterKeyHint="done"
            value={name}
            onChange={(event) => setName(event.target.value)}
            onKeyDown={(event) => {
              if (event.key !== "Escape") return;
              event.stopPropagation();
              close();
            }}
          />
          <button type="submit" className="btn btn--primary" disabled={page.busy}>
            Uložit
          </button>
          <button type="button" className="btn" disabled={page.busy} onClick={close}>
            Zrušit
          </button>
        </form>
      )}
    </div>
  );
}

function Members({ page, family }: FamilyProps) {
  const remove = async (member: FamilyMember) =>
    (await askToConfirm({ ...familyConfirmations.removeMember(member), deletes: true })) &&
    page.removeMember(family, member);
  return (
    <SettingsGroup title="Členové">
      {family.members.map((member) => (
        <SettingsRow
          key={member.userId}
          icon={member.isOwner ? "👑" : "🙂"}
          label={member.name}
          hint={[member.isOwner && "Zakladatel", member.email].filter(Boolean).join(" · ")}
          control={
            family.isOwner &&
            !member.isOwner && (
              <button
                type="button"
                className="icon-btn family-row-button"
                aria-label={`Odebrat ${member.name}`}
                disabled={page.busy}
                onClick={() => remove(member)}
              >
                <TrashIcon />
              </button>
            )
          }
        />
      ))}
    </SettingsGroup>
  );
}

function Invites({ page, family }: FamilyProps) {
  const cancel = async (invite: FamilyInvite) => {
    const answers = { cancel: "Nechat", confirm: "Zrušit", deletes: true };
    if (await askToConfirm({ ...familyConfirmations.cancelInvite(invite), ...answers })) {
      await page.cancelInvite(family, invite);
    }
  };
  return (
    <SettingsGroup title="Čekající pozvánky">
      {family.invites.map((invite) => (
        <SettingsRow
          key={invite.id}
          icon="✉️"
          label={invite.email ?? "Jen odkaz"}
          hint={
            <>
              <b className="family-code">{invite.code}</b> ·{" "}
              <span className="family-expiry">{validUntilText(invite)}</span>
            </>
          }
          control={
            <>
              <button
                type="button"
                className="icon-btn family-row-button"
                aria-label="Poslat odkaz na pozvánku"
                onClick={() => shareInvite(family, invite)}
              >
                🔗
              </button>
              <button
                type="button"
                className="icon-btn family-row-button"
                aria-label="Zrušit pozvánku"
                disabled={page.busy}
                onClick={() => cancel(invite)}
              >
                ✕
              </button>
            </>
          }
        />
      ))}
    </SettingsGroup>
  );
}

function InviteForm({ page, family, emailField }: FamilyDetailProps) {
  // The desktop has its main button in the header.
  const isDesktop = useIsDesktop();
  const [email, setEmail] = useState("");
  const invite = async (event: SubmitEvent) => {
    event.preventDefault();
    if (await page.invite(family, email)) setEmail("");
  };
  return (
    <SettingsGroup title="Pozvat člena">
      <SettingsRow icon="✉️" label="E-mail (nepovinný)">
        <form className="family-form" onSubmit={invite}>
          <input
            ref={emailField}
            className="field"
            type="email"
            aria-label="E-mail (nepovinný)"
            placeholder={familyTexts.sampleEmail}
            data-draft=""
            autoComplete="off"
            value={email}
            onChange={(event) => setEmail(event.target.value)}
          />
          <button
            type="submit"
            className={isDesktop ? "btn" : "btn btn--primary"}
            disabled={page.busy || isFull(family)}
          >
            {isFull(family) ? "Rodina je plná" : "Vytvořit pozvánku"}
          </button>
        </form>
      </SettingsRow>
    </SettingsGroup>
  );
}
