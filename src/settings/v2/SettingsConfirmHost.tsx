import { ConfirmDialog } from "../../shell/ds/ConfirmDialog";
import { Modal } from "../../shell/ds/Modal";
import type { SettingsConfirmRequest } from "../../shell/ds/settingsBlocks";
import { afterHistorySettled } from "../../shell/sheets/overlayHistory";

interface SettingsConfirmHostProps {
  confirm: SettingsConfirmRequest | null;
  onClose: () => void;
}

export function SettingsConfirmHost({ confirm, onClose }: SettingsConfirmHostProps) {
  return (
    <Modal
      open={confirm !== null}
      onClose={onClose}
      confirming
      width={420}
      testId="settings-confirm-dialog"
    >
      {confirm && (
        <ConfirmDialog
          testId="settings-confirm"
          title={confirm.title}
          text={confirm.text}
          icon={confirm.icon}
          tone={confirm.tone}
          confirmLabel={confirm.ok}
          cancelLabel={confirm.cancel ?? "Zrušit"}
          onCancel={onClose}
          onConfirm={() => {
            onClose();
            // The closing dialog steps back in the history, which would cancel a reload or redirect.
            if (confirm.onOk) afterHistorySettled(confirm.onOk);
          }}
        />
      )}
    </Modal>
  );
}
