/*
 * Exercises the modal with two contents, a form and a delete question, and logs each way it was
 * closed. One state value decides both whether the modal is open and which card it shows, so
 * moving from form to question swaps the content without closing the modal.
 */
import { useState } from "react";
import { ConfirmDialog } from "../../../../src/shell/ds/ConfirmDialog";
import { ModalField, modalInputClass } from "../../../../src/shell/ds/formParts";
import { Modal } from "../../../../src/shell/ds/Modal";
import { ModalForm } from "../../../../src/shell/ds/ModalForm";
import { RigButton, RigPage } from "../../RigPage";

/** A dialog with a form that can turn into a question. */
export default function StoresPage() {
  // Null means closed. Cancelling the question goes back to "form" and logs nothing, since the
  // modal stays open.
  const [card, setCard] = useState<"form" | "question" | null>(null);
  const [name, setName] = useState("");
  const [log, setLog] = useState<string[]>([]);
  // Every path that ends the dialog passes through here with its own word, so the log also reveals
  // a close that fired twice.
  const close = (how: string) => {
    setLog([...log, how]);
    setCard(null);
  };
  // The name lives in the page, so it survives the trip to the question and back, and even a
  // close. An empty name disables submit, so "bez názvu" in the log means that a submit got
  // through anyway.
  return (
    <RigPage title="Obchody">
      <RigButton onPress={() => setCard("form")}>Nový obchod</RigButton>
      <RigButton onPress={() => setLog([...log, "obnoveno"])}>Obnovit</RigButton>
      <p data-testid="log">{log.join(", ")}</p>
      <Modal
        open={card !== null}
        onClose={() => close("zavřeno")}
        confirming={card === "question"}
        testId="dialog"
      >
        {card === "question" ? (
          <ConfirmDialog
            key="confirm"
            title="Odstranit obchod?"
            onCancel={() => setCard("form")}
            onConfirm={() => close("smazáno")}
          />
        ) : (
          <ModalForm
            key="new"
            icon="🏪"
            title="Nový obchod"
            submit="Uložit"
            submitDisabled={!name}
            onSubmit={() => close(name ? `uloženo ${name}` : "bez názvu")}
            onCancel={() => close("zrušeno")}
            onDelete={() => setCard("question")}
          >
            <ModalField label="Název">
              <input
                className={modalInputClass}
                value={name}
                onChange={(event) => setName(event.target.value)}
              />
            </ModalField>
          </ModalForm>
        )}
      </Modal>
    </RigPage>
  );
}
