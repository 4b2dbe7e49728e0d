import { useEffect, useRef, useState } from "react";
import { FormFooter } from "../shell/sheets/FormFooter";
import { SheetPopupHeader } from "../shell/sheets/SheetPopupHeader";
import type { PhotoRef } from "../state/types";
import "./PhotoCaptionEditor.css";
import { PhotoDialog } from "./PhotoDialog";

interface PhotoCaptionEditorProps {
  photo: PhotoRef;
  onClose: () => void;
  onSave: (caption: Pick<PhotoRef, "name" | "desc">) => void;
}

export function PhotoCaptionEditor({ photo, onClose, onSave }: PhotoCaptionEditorProps) {
  const [name, setName] = useState(photo.name);
  const [desc, setDesc] = useState(photo.desc);
  const nameField = useRef<HTMLInputElement>(null);
  useEffect(() => nameField.current?.focus(), []);
  const save = () => onSave({ name: name.trim(), desc: desc.trim() });
  return (
    <PhotoDialog className="photo-meta" label="Popis fotky" onClose={onClose}>
      <SheetPopupHeader title="Popis fotky" onSave={save} onClose={onClose} />
      <form
        onSubmit={(event) => {
          event.preventDefault();
          // React would bubble the submit through the portal to the form that holds the photos.
          event.stopPropagation();
          save();
        }}
      >
        <label className="field-label" htmlFor="photo-name">
          Jméno
        </label>
        <input
          id="photo-name"
          className="field"
          autoComplete="off"
          ref={nameField}
          value={name}
          onChange={({ target }) => setName(target.value)}
        />
        <label className="field-label" htmlFor="photo-desc">
          Popis
        </label>
        <textarea
          id="photo-desc"
          className="field"
          rows={3}
          value={desc}
          onChange={({ target }) => setDesc(target.value)}
        />
        <FormFooter submitLabel="Uložit" onCancel={onClose} />
      </form>
    </PhotoDialog>
  );
}
