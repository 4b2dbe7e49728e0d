/*
 * Lays out the sheet around a row's fields: a form with a header, the fields, and a footer with
 * saving and deletion. It holds no state; the values and callbacks come from the caller, and
 * `close` from RoutedSheet. Pickers are placed beside the form, after it.
 */
import type { ReactNode } from "react";
import { TrashIcon } from "../../shell/icons";
import { RoutedSheet } from "../../shell/sheets/RoutedSheet";
import { SheetPopupHeader } from "../../shell/sheets/SheetPopupHeader";
import "./RowSheet.css";

interface RowSheetProps {
  pinKey: string;
  title: ReactNode;
  isNew: boolean;
  /**
   * Removes the whole footer and the header's save action; the fields must be made read-only by
   * the caller.
   */
  readOnly: boolean;
  /**
   * Blocks the submit button and is passed to the header as saveDisabled. Deletion and closing
   * stay available.
   */
  busy?: boolean;
  deleteLabel: string;
  canClose: () => boolean;
  onSave: () => void;
  /**
   * Reachable just for an existing row that isn't read-only.
   */
  onDelete: () => void;
  children: ReactNode;
  /** Rendered outside the form, so that their own forms don't submit it. */
  pickers?: ReactNode;
}

/** The frame around the fields of an ingredient or a step. */
export function RowSheet(props: RowSheetProps) {
  const { pinKey, title, isNew, readOnly, busy, deleteLabel, canClose, onSave, onDelete } = props;
  return (
    <RoutedSheet variant="popup" pinKey={pinKey} canClose={canClose}>
      {({ close }) => (
        <>
          <form
            className="recipe-row-sheet"
            noValidate
            onSubmit={(event) => {
              // Without this the browser would submit the form itself and reload the page.
              event.preventDefault();
              // Enter in a field can submit a form even without a submit button, so hiding the
              // footer isn't enough.
              if (!readOnly) onSave();
            }}
          >
            <SheetPopupHeader
              title={title}
              onClose={close}
              onSave={isNew || readOnly ? undefined : onSave}
              saveDisabled={busy}
            />
            {props.children}
            {!readOnly && (
              <div className="sheet-foot">
                <button type="submit" className="btn btn--primary" disabled={busy}>
                  {isNew ? "Přidat" : "Uložit"}
                </button>
                {!isNew && (
                  <button
                    type="button"
                    className="btn btn--danger recipe-row-sheet__delete"
                    aria-label={deleteLabel}
                    title={deleteLabel}
                    onClick={onDelete}
                  >
                    <TrashIcon />
                  </button>
                )}
              </div>
            )}
          </form>
          {props.pickers}
        </>
      )}
    </RoutedSheet>
  );
}
