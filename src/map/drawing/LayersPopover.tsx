import { Eye, EyeOff, Pencil, Plus, Trash2 } from "lucide-react";
import { useState } from "react";
import { DraftInput } from "../../shell/controls/DraftInput";
import { newClientId } from "../../state/ids";
import { type DrawingLayer, defaultLayer, newLayerName } from "./replay";
import { ToolButton } from "./ToolButton";
import type { ShownDrawing } from "./useShownDrawing";

const focus = (element: HTMLElement | null) => element?.focus();

function focusAndSelect(field: HTMLInputElement | null): void {
  field?.focus();
  field?.select();
}

interface LayersPopoverProps {
  drawing: ShownDrawing;
  /** Called before a deletion, with the ids of the layers that lose their content. */
  onDelete(layerIds: string[]): void;
}

export function LayersPopover({ drawing, onDelete }: LayersPopoverProps) {
  const { layers, hidden, activeLayer, setView } = drawing;
  const [renamedId, setRenamedId] = useState<string | null>(null);
  const [toDelete, setToDelete] = useState<DrawingLayer | "all" | null>(null);

  function addLayer(): void {
    const id = newClientId("y");
    drawing.nameLayer(id, newLayerName(layers));
    setView({ active: id });
    setRenamedId(id);
  }

  function rename(layer: DrawingLayer, typed: string): void {
    const name = typed.trim();
    if (name && name !== layer.name) drawing.nameLayer(layer.id, name);
  }

  function confirmDeletion(target: DrawingLayer | "all"): void {
    const ids = (target === "all" ? layers : [target]).map(({ id }) => id);
    onDelete(ids);
    drawing.commitEdit(
      target === "all"
        ? { kind: "clear", layers: ids.filter((id) => id !== defaultLayer) }
        : { kind: "layer-del", lid: target.id },
    );
    if (ids.includes(activeLayer)) setView({ active: defaultLayer });
    setToDelete(null);
  }

  return (
    <div className="drawing-panel drawing-layers">
      <ul>
        {layers.map((layer) => {
          const { id, name } = layer;
          const isHidden = hidden.includes(id);
          const others = hidden.filter((other) => other !== id);
          return (
            <li key={id} className="drawing-row" data-active={id === activeLayer || undefined}>
              <ToolButton
                label={isHidden ? "Zobrazit vrstvu" : "Skrýt vrstvu"}
                onClick={() => setView({ hidden: isHidden ? others : [...others, id] })}
              >
                {isHidden ? <EyeOff /> : <Eye />}
              </ToolButton>
              {id === renamedId ? (
                <DraftInput
                  ref={focusAndSelect}
                  className="drawing-layers__name"
                  aria-label="Název vrstvy"
                  value={name}
                  maxLength={40}
                  enterKeyHint="done"
                  onCommit={(typed) => rename(layer, typed)}
                  onLeave={() => setRenamedId(null)}
                />
              ) : (
                <button
                  type="button"
                  className="drawing-layers__name"
                  aria-pressed={id === activeLayer}
                  onClick={() => setView({ active: id })}
                >
                  {name}
                </button>
              )}
              <ToolButton label="Přejmenovat" onClick={() => setRenamedId(id)}>
                <Pencil />
              </ToolButton>
              {id !== defaultLayer && (
                <ToolButton label="Smazat vrstvu" onClick={() => setToDelete(layer)}>
                  <Trash2 />
                </ToolButton>
              )}
            </li>
          );
        })}
      </ul>
      {toDelete ? (
        <div key="confirm" className="drawing-layers__foot">
          <p role="alert">
            {toDelete === "all"
              ? "Smazat celou kresbu?"
              : `Smazat vrstvu „${toDelete.name}“ i s kresbou?`}{" "}
            Vrátit to jde posuvníkem historie.
          </p>
          <button ref={focus} type="button" onClick={() => setToDelete(null)}>
            Zrušit
          </button>
          <button type="button" className="is-danger" onClick={() => confirmDeletion(toDelete)}>
            Smazat
          </button>
        </div>
      ) : (
        <div key="actions" className="drawing-layers__foot">
          <button type="button" onClick={addLayer}>
            <Plus />
            Nová vrstva
          </button>
          {(layers.length > 1 || !drawing.isEmpty) && (
            <button type="button" className="is-danger" onClick={() => setToDelete("all")}>
              Smazat celou kresbu
            </button>
          )}
        </div>
      )}
    </div>
  );
}
