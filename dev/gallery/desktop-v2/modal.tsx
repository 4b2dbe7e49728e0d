import { useState } from "react";
import { ToolbarButton } from "../../../src/shell/ds/buttons";
import { Modal } from "../../../src/shell/ds/Modal";
import type { Pieces } from "../pieces";
import { BasketForm, DeleteQuestion } from "./dialogs";

function LiveModal() {
  const [open, setOpen] = useState(false);
  const [confirming, setConfirming] = useState(false);
  const close = () => setOpen(false);
  return (
    <>
      <ToolbarButton
        onClick={() => {
          setConfirming(false);
          setOpen(true);
        }}
      >
        Upravit košík
      </ToolbarButton>
      <Modal open={open} onClose={close} confirming={confirming} testId="gallery-modal">
        {confirming ? (
          <DeleteQuestion key="confirm" onClose={() => setConfirming(false)} onDelete={close} />
        ) : (
          <BasketForm key="form" onClose={close} onDelete={() => setConfirming(true)} />
        )}
      </Modal>
    </>
  );
}

export const pieces: Pieces = { Modal: LiveModal };
