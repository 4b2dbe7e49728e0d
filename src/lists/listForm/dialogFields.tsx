import type { ComponentProps } from "react";
import { EmojiGrid } from "../../shell/ds/EmojiGrid";
import { ModalField, modalInputClass } from "../../shell/ds/formParts";
import { richTextMaxLength } from "../../shell/richtext/richText";
import { colorHex } from "../../state/colors";
import type { ColorValue } from "../../state/types";
import { ColorSwatches } from "../pickers/ColorSwatches";

// Fields shared by the desktop-v2 dialogs for lists and recipes.

interface FieldsProps<Fields> {
  form: Fields;
  edit: (change: Partial<Fields>) => void;
}

interface TextFieldsProps extends FieldsProps<{ name: string; description: string }> {
  nameInput: Pick<ComponentProps<"input">, "ref" | "placeholder" | "maxLength">;
}

export function TextFields({ form, edit, nameInput }: TextFieldsProps) {
  return (
    <>
      <ModalField label="Název">
        <input
          {...nameInput}
          className={modalInputClass}
          autoComplete="off"
          value={form.name}
          onChange={({ target }) => edit({ name: target.value })}
        />
      </ModalField>
      <ModalField label="Popis" hint="volitelné">
        <textarea
          className={modalInputClass}
          rows={2}
          placeholder="Přidejte popis…"
          maxLength={richTextMaxLength}
          value={form.description}
          onChange={({ target }) => edit({ description: target.value })}
        />
      </ModalField>
    </>
  );
}

type StyleFieldsProps = FieldsProps<{ emoji: string; color: ColorValue }> &
  Pick<ComponentProps<typeof EmojiGrid>, "emojis" | "columns" | "render">;

export function StyleFields({ form, edit, ...grid }: StyleFieldsProps) {
  return (
    <>
      <ModalField label="Ikona">
        <EmojiGrid
          {...grid}
          value={form.emoji}
          color={colorHex(form.color)}
          onPick={(emoji) => edit({ emoji })}
        />
      </ModalField>
      <ModalField label="Barva">
        <ColorSwatches value={form.color} columns={10} onPick={(color) => edit({ color })} />
      </ModalField>
    </>
  );
}
