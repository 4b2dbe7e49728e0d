import type { Router } from "framework7/types";
import { Page } from "framework7-react";
import { useState } from "react";
import { mapSymbolCategoryTable } from "../../catalogue/symbolCategories";
import { ItemEditor } from "../../lists/editor/ItemEditor";
import { newItemFromUrl } from "../../lists/editor/newItemFromUrl";
import { type ItemEditorState, useItemEditor } from "../../lists/editor/useItemEditor";
import { useList } from "../../lists/useLists";
import { SubHeader } from "../../shell/navigation/SubHeader";
import { RoutedSheet } from "../../shell/sheets/RoutedSheet";
import { SheetPopupHeader } from "../../shell/sheets/SheetPopupHeader";
import { useOverlayBackClose } from "../../shell/sheets/useOverlayBackClose";
import { appStore, mapSymbolsAtom } from "../../state/appState";
import { itemById } from "../../state/listModel/itemTree";

interface ItemDetailPageProps {
  /** The list's id. */
  id: string;
  /** The item to edit, or the parent of a new sub-item. */
  itemId?: string;
  f7route: Router.Route;
}

/** The item editor. The route decides between creating and editing, and between sheet and page. */
export default function ItemDetailPage({ id, itemId, f7route }: ItemDetailPageProps) {
  const isNew = /\/add\/?$/.test(f7route.path);
  const isPage = /\/detail\/?$/.test(f7route.path);
  const [start] = useState(() => ({ ...startOfNewItem(f7route.url), parentId: itemId }));
  const editor = useItemEditor(isNew ? { listId: id, start } : { listId: id, itemId }, isPage);

  const list = useList(id);
  const parent = isNew && itemById(list?.items, itemId);
  const frame = {
    editor,
    readOnly: Boolean(list?.locked || list?.deletedAt),
    subtitle: list?.locked ? "Zamčený košík" : list?.deletedAt && "Košík je v koši",
    title: parent
      ? `Přidat podpoložku do „${parent.name}"`
      : isNew
        ? "Přidat položku"
        : "Editace položky",
  };
  if (isPage) return <EditorPage {...frame} />;
  return <EditorSheet {...frame} pinKey={[id, itemId, isNew].join()} />;
}

function startOfNewItem(url: string) {
  const symbols = mapSymbolCategoryTable(appStore.get(mapSymbolsAtom));
  return newItemFromUrl(url, (code) => code in symbols);
}

interface FrameProps {
  editor: ItemEditorState;
  readOnly: boolean;
  title: string;
  subtitle: string | null | undefined;
}

/** Only photos, which have their own drag, block dragging the sheet. Fields cover most of it. */
const noDragSelector =
  ".item-photo, .item-photos, .item-photo-add, .item-photo-del, .item-photo-remove";

function EditorSheet({ editor, readOnly, title, pinKey }: FrameProps & { pinKey: string }) {
  const { canClose, saveAndLeave, saveLabel, isBusy } = editor;
  const height = window.innerHeight || 800;
  return (
    <RoutedSheet
      className="item-sheet"
      pinKey={pinKey}
      canClose={canClose}
      pull={{
        closeDistance: Math.max(160, Math.round(height * 0.25)),
        flickMinDistance: Math.max(110, Math.round(height * 0.14)),
        noDragSelectorOnly: noDragSelector,
      }}
    >
      {({ close }) => (
        <>
          <SheetPopupHeader
            title={title}
            onClose={close}
            closeLabel={readOnly ? "Zavřít" : "Zrušit"}
            onSave={readOnly ? undefined : saveAndLeave}
            saveLabel={saveLabel}
            saveDisabled={isBusy}
          />
          <ItemEditor editor={editor} readOnly={readOnly} onClose={close} />
        </>
      )}
    </RoutedSheet>
  );
}

function EditorPage({ editor, readOnly, title, subtitle }: FrameProps) {
  const { isChanged, canClose, close, saveAndLeave, saveLabel, isBusy } = editor;
  useOverlayBackClose(close, {
    enabled: isChanged,
    refusesNavigation: (goOn) => !canClose(goOn),
    inPage: true,
  });
  return (
    <Page name="item-detail">
      <SubHeader
        title={title}
        subtitle={subtitle}
        onBack={close}
        extra={
          !readOnly && (
            <>
              <button
                type="button"
                className="btn btn--primary"
                disabled={isBusy}
                onClick={saveAndLeave}
              >
                {saveLabel}
              </button>
              <button type="button" className="head-action" aria-label="Zrušit" onClick={close}>
                ✕
              </button>
            </>
          )
        }
      />
      <ItemEditor editor={editor} readOnly={readOnly} onClose={close} />
    </Page>
  );
}
