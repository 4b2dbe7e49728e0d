import { Cake, Trash } from "lucide-react";
import { Dialog } from "radix-ui";
import { type ReactNode, useState } from "react";
import { ConfirmDialog } from "../../../src/shell/ds/ConfirmDialog";
import { ModalField, modalInputClass } from "../../../src/shell/ds/formParts";
import { ModalForm } from "../../../src/shell/ds/ModalForm";
import type { Pieces } from "../pieces";

interface CardProps {
  onClose?: () => void;
  onDelete?: () => void;
}

const nothing = () => {};

export function BasketForm({ onClose = nothing, onDelete = nothing }: CardProps) {
  const [name, setName] = useState("Narozeniny Aničky a sraz celé školky");
  return (
    <ModalForm
      icon={<Cake />}
      tint="#E87FA822"
      ink="#E87FA8"
      title="Upravit košík"
      sub="Změň název, vzhled nebo termín."
      submit="Uložit změny"
      submitDisabled={!name.trim()}
      onSubmit={onClose}
      onCancel={onClose}
      onDelete={onDelete}
      testId="gallery-form"
    >
      <ModalField label="Název">
        <input
          className={modalInputClass}
          value={name}
          onChange={(event) => setName(event.target.value)}
        />
      </ModalField>
      <ModalField label="Popis" hint="volitelné">
        <textarea className={modalInputClass} rows={2} placeholder="Přidejte popis…" />
      </ModalField>
    </ModalForm>
  );
}

export function DeleteQuestion({ onClose = nothing, onDelete = nothing }: CardProps) {
  return (
    <ConfirmDialog
      title="Smazat košík „Grilovačka u Nováků“?"
      text="Košík se přesune do Koše, odkud ho můžeš vrátit."
      onCancel={onClose}
      onConfirm={onDelete}
      testId="gallery-question"
    />
  );
}

/** The box of a dialog, standing on the page. */
function Card({ width, children }: { width: number; children: ReactNode }) {
  return (
    <Dialog.Root>
      <div className="ds-dialog" style={{ maxWidth: width }}>
        {children}
      </div>
    </Dialog.Root>
  );
}

export const pieces: Pieces = {
  ModalForm: () => (
    <Card width={520}>
      <BasketForm />
    </Card>
  ),
  ConfirmDialog: () => (
    <Card width={420}>
      <DeleteQuestion />
    </Card>
  ),
  "ConfirmDialog, neutral": () => (
    <Card width={420}>
      <ConfirmDialog
        tone="neutral"
        icon={<Trash />}
        title="Začít nový měsíc?"
        confirmLabel="Začít"
        cancelLabel="Zrušit"
        onCancel={nothing}
        onConfirm={nothing}
      />
    </Card>
  ),
};
