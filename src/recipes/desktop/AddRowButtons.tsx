import { Camera, Plus } from "lucide-react";
import { useNavigation } from "../../shell/navigation/useNavigation";
import { keepFocus } from "./inlineEditors";

interface AddRowButtonsProps {
  recipeId: string;
  label: string;
  onAdd: () => void;
}

export function AddRowButtons({ recipeId, label, onAdd }: AddRowButtonsProps) {
  const { navigate } = useNavigation();
  const button = { className: "ds-button ds-button--quiet", onMouseDown: keepFocus };
  return (
    <>
      <button type="button" {...button} data-edit-button onClick={onAdd}>
        <Plus />
        {label}
      </button>
      <button type="button" {...button} onClick={() => navigate("importList", { recipeId })}>
        <Camera />
        Rozpoznat z fotky
      </button>
    </>
  );
}
