import { KeyRound, LogOut, Pencil, UserPlus } from "lucide-react";
import { type ComponentProps, type ReactNode, useState } from "react";
import { ConfirmDialog } from "../../shell/ds/ConfirmDialog";
import { ModalField, modalInputClass } from "../../shell/ds/formParts";
import { Modal } from "../../shell/ds/Modal";
import { ModalForm } from "../../shell/ds/ModalForm";
import type { Family, FamilyInvite, FamilyMember } from "../../sync/calls/families";
import { maxFamilyNameLength } from "./familyRules";
import { familyConfirmations, familyTexts } from "./familyTexts";
import type { Families } from "./useFamilies";
import "./FamilyDialogs.css";

type FormRequest = { kind: "join" } | { kind: "invite" | "rename"; family: Family };

type ConfirmRequest =
  | { kind: "quit"; family: Family }
  | { kind: "remove"; family: Family; member: FamilyMember }
  | { kind: "cancelInvite"; family: Family; invite: FamilyInvite };

export type FamilyDialog = FormRequest | ConfirmRequest;

interface CardProps<Request> {
  page: Families;
  request: Request;
  onClose: () => void;
}

const isForm = (request: FamilyDialog): request is FormRequest =>
  ["join", "invite", "rename"].includes(request.kind);

/** The forms and confirmations of the desktop-v2 family page. */
export function FamilyDialogs({ request, ...card }: CardProps<FamilyDialog | null>) {
  return (
    <Modal
      open={request !== null}
      onClose={card.onClose}
      confirming={request !== null && !isForm(request)}
    >
      {request &&
        (isForm(request) ? (
          <FormCard key={request.kind} request={request} {...card} />
        ) : (
          <ConfirmCard key={request.kind} request={request} {...card} />
        ))}
    </Modal>
  );
}

interface Form {
  texts: { icon: ReactNode; title: string; sub: string; submit: string };
  field: { label: string; hint?: string };
  input: ComponentProps<"input">;
  note?: string;
  send(text: string): Promise<boolean>;
}

function formOf(request: FormRequest, page: Families): Form {
  switch (request.kind) {
    case "join":
      return {
        texts: {
          icon: <KeyRound />,
          title: "Mám kód pozvánky",
          sub: "Kód najdeš v pozvánce od zakladatele rodiny.",
          submit: "Připojit se",
        },
        field: { label: "Kód pozvánky" },
        input: { placeholder: familyTexts.sampleCode, spellCheck: false },
        send: page.join,
      };
    case "invite":
      return {
        texts: {
          icon: <UserPlus />,
          title: "Pozvat člena",
          sub: "Pozvánka platí 7 dní.",
          submit: "Vytvořit pozvánku",
        },
        field: { label: "E-mail", hint: "volitelné" },
        input: { type: "email", placeholder: familyTexts.sampleEmail },
        note: "Bez e-mailu vznikne jen odkaz s kódem, který pošleš sám/sama.",
        send: (email) => page.invite(request.family, email),
      };
    case "rename":
      return {
        texts: {
          icon: <Pencil />,
          title: "Přejmenovat rodinu",
          sub: "Nový název uvidí všichni členové.",
          submit: "Uložit",
        },
        field: { label: "Název rodiny" },
        input: { placeholder: familyTexts.sampleName, maxLength: maxFamilyNameLength },
        send: (name) => page.rename(request.family, name),
      };
  }
}

function FormCard({ page, request, onClose }: CardProps<FormRequest>) {
  const { texts, field, input, note, send } = formOf(request, page);
  const [text, setText] = useState(request.kind === "rename" ? request.family.name : "");
  // Enter still submits during the exit animation.
  const [isSent, setIsSent] = useState(false);
  const submit = async () => {
    if (isSent || !(await send(text))) return;
    setIsSent(true);
    onClose();
  };
  return (
    <ModalForm
      {...texts}
      testId="family-form"
      submitDisabled={page.busy}
      onSubmit={submit}
      onCancel={onClose}
    >
      <div>
        <ModalField {...field}>
          <input
            {...input}
            className={modalInputClass}
            autoComplete="off"
            value={text}
            onChange={(event) => setText(event.target.value)}
          />
        </ModalField>
        {note && <p className="ds-muted family-field-note">{note}</p>}
      </div>
    </ModalForm>
  );
}

function confirmationOf(request: ConfirmRequest, page: Families) {
  const { family } = request;
  switch (request.kind) {
    case "quit":
      return {
        ...familyConfirmations.quit(family),
        icon: <LogOut />,
        act: () => page.quit(family),
      };
    case "remove":
      return {
        ...familyConfirmations.removeMember(request.member),
        confirmLabel: "Odebrat",
        act: () => page.removeMember(family, request.member),
      };
    case "cancelInvite":
      return {
        ...familyConfirmations.cancelInvite(request.invite),
        act: () => page.cancelInvite(family, request.invite),
      };
  }
}

function ConfirmCard({ page, request, onClose }: CardProps<ConfirmRequest>) {
  const { act, ...texts } = confirmationOf(request, page);
  return (
    <ConfirmDialog
      confirmLabel={texts.title}
      {...texts}
      cancelLabel="Zpět"
      testId="family-confirm"
      confirmDisabled={page.busy}
      onCancel={onClose}
      onConfirm={() => {
        onClose();
        void act();
      }}
    />
  );
}
