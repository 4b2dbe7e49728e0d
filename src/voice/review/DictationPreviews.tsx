import { useAtomValue } from "jotai";
import { itemsPreviewAtom } from "../../state/dictationPreview";
import { commitIngredientsPreview } from "../dictation/previews";
import { IngredientsPreviewSheet } from "./IngredientsPreviewSheet";

/** The sheets in which the user confirms what was read. Mounted once, whatever page is showing. */
export default function DictationPreviews() {
  const dishes = useAtomValue(itemsPreviewAtom);
  return (
    dishes && (
      <IngredientsPreviewSheet
        {...dishes}
        onCancel={() => commitIngredientsPreview()}
        onConfirm={commitIngredientsPreview}
      />
    )
  );
}
