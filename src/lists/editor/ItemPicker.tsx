import { useCategories } from "../../catalogue/useCategories";
import { DateTimeSheet } from "../../shell/datePickers/DateTimeSheet";
import { useHaptics } from "../../shell/haptics/useHaptics";
import { ItemCategoryPicker } from "../pickers/ItemCategoryPicker";
import { ItemColorPicker } from "../pickers/ItemColorPicker";
import { ItemUnitPicker } from "../pickers/ItemUnitPicker";
import type { ItemForm } from "./itemForm";

export type ItemPickerName = "category" | "unit" | "color" | "start" | "startForCountdown" | "end";

interface ItemPickerProps {
  name: ItemPickerName;
  form: ItemForm;
  edit: (change: Partial<ItemForm>) => void;
  onClose: () => void;
}

/** The sheet in which one field of the form is chosen. */
export function ItemPicker({ name, form, edit, onClose }: ItemPickerProps) {
  const { categories } = useCategories();
  const { impact } = useHaptics();
  const { occurAtLocal: start, occurUntilLocal: end } = form;
  const pick = (change: Partial<ItemForm>) => {
    edit(change);
    onClose();
    impact();
  };

  switch (name) {
    case "category":
      return (
        <ItemCategoryPicker
          categories={categories}
          value={form.category}
          onCancel={onClose}
          onPick={(category) => pick({ category })}
        />
      );
    case "unit":
      return (
        <ItemUnitPicker value={form.unit} onCancel={onClose} onPick={(unit) => pick({ unit })} />
      );
    case "color":
      return (
        <ItemColorPicker
          value={form.color}
          onCancel={onClose}
          onPick={(color) => pick({ color })}
        />
      );
    case "start":
    case "startForCountdown":
      return (
        <DateTimeSheet
          value={start}
          onCancel={onClose}
          onPick={(picked) =>
            pick({
              occurAtLocal: picked,
              occurUntilLocal: end < picked ? "" : end,
              countdownEnabled: form.countdownEnabled || name === "startForCountdown",
            })
          }
        />
      );
    case "end":
      return (
        <DateTimeSheet
          title="Do — datum a čas"
          value={end || start}
          onCancel={onClose}
          onPick={(picked) => pick({ occurUntilLocal: picked > start ? picked : "" })}
        />
      );
  }
}
