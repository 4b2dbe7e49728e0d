import { useState } from "react";
import { maxFamilyNameLength } from "../../sharing/family/familyRules";
import { familyEmoji, familyTexts } from "../../sharing/family/familyTexts";
import { publishFamilyCreated } from "../../sharing/family/useFamilyCreated";
import { useOneRequest } from "../../sharing/useOneRequest";
import { EmojiField } from "../../shell/controls/EmojiField";
import { RoutedSheet } from "../../shell/sheets/RoutedSheet";
import { SheetPopupHeader } from "../../shell/sheets/SheetPopupHeader";
import { showToast } from "../../state/toast";
import { serverTextOr } from "../../sync/apiErrors";
import { createFamily } from "../../sync/calls/families";

const failureText = serverTextOr("Rodinu se nepovedlo založit");

export default function NewFamilyPage() {
  const [typed, setTyped] = useState("");
  const [isCreated, setIsCreated] = useState(false);
  const { busy, run } = useOneRequest();
  // Enter still submits while the sheet closes.
  const disabled = busy || isCreated;

  const submit = (closeRoute: () => void) => {
    const name = typed.trim();
    if (!name) return showToast(familyTexts.nameMissing);
    void run(failureText, async () => {
      publishFamilyCreated(await createFamily(name));
      setIsCreated(true);
      showToast(`Rodina založena ${familyEmoji}`);
      closeRoute();
    });
  };

  return (
    <RoutedSheet variant="popup" pinKey="family-new">
      {({ close, closeRoute }) => (
        <>
          <SheetPopupHeader title="Nová rodina" onClose={close} />
          <form
            onSubmit={(event) => {
              event.preventDefault();
              if (!disabled) submit(closeRoute);
            }}
          >
            <EmojiField
              emoji={familyEmoji}
              label="Název rodiny"
              maxLength={maxFamilyNameLength}
              value={typed}
              onChange={(event) => setTyped(event.target.value)}
            />
            <div className="sheet-foot">
              <button type="button" className="btn" disabled={disabled} onClick={close}>
                Zrušit
              </button>
              <button type="submit" className="btn btn--primary" disabled={disabled}>
                Založit
              </button>
            </div>
          </form>
        </>
      )}
    </RoutedSheet>
  );
}
