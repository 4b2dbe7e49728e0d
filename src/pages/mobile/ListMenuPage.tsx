import {
  ArrowDownUp,
  BrushCleaning,
  ClipboardPaste,
  Copy,
  FileDown,
  History,
  Layers,
  Pencil,
  Scissors,
  StickyNote,
} from "lucide-react";
import { useRef } from "react";
import { ListPublishRow } from "../../community/publish/ListPublishRow";
import { confirmAndDeleteList } from "../../lists/home/listDialogs";
import { listOperations } from "../../lists/listOperations";
import { namedItems, useCategorizeList } from "../../lists/menu/useCategorizeList";
import { useClearDone } from "../../lists/menu/useClearDone";
import { useListClipboard } from "../../lists/menu/useListClipboard";
import { itemSortOptions, sortOptionLabel } from "../../lists/rules/cartSort";
import { isRemovable } from "../../lists/rules/change";
import { useList } from "../../lists/useLists";
import { ListSharingRows } from "../../sharing/ListSharingRows";
import { useListShare } from "../../sharing/useListShare";
import { askToConfirm } from "../../shell/askToConfirm";
import { MenuTile } from "../../shell/controls/MenuTile";
import { SettingsRow, SwitchRow } from "../../shell/controls/SettingsRow";
import { SpinnerIcon } from "../../shell/controls/SpinnerIcon";
import { LockIcon, RowsIcon, ShareIcon, TrashIcon } from "../../shell/icons";
import { useNavigation } from "../../shell/navigation/useNavigation";
import { RoutedSheet } from "../../shell/sheets/RoutedSheet";
import { isMainBasket } from "../../state/listModel/listRecords";
import { showCategoriesFor } from "../../state/prefs";
import type { ShoppingList } from "../../state/types";
import { useSettings } from "../../state/useSettings";

export default function ListMenuPage({ id }: { id: string }) {
  const list = useList(id);
  // The menu must not close under its own confirm dialog.
  const asking = useRef(false);
  const ask = async (dialog: Parameters<typeof askToConfirm>[0]) => {
    asking.current = true;
    const confirmed = await askToConfirm(dialog);
    asking.current = false;
    return confirmed;
  };
  return (
    <RoutedSheet pinKey={`list-menu-${id}`} canClose={() => !asking.current}>
      {({ close }) => (
        <>
          <h2 className="sheet-title">{list?.name ?? "Seznam"}</h2>
          {list && (
            <>
              <Actions list={list} close={close} ask={ask} />
              <Settings list={list} ask={ask} />
              {isRemovable(list) && !isMainBasket(list) && (
                <RemoveButton list={list} close={close} />
              )}
            </>
          )}
        </>
      )}
    </RoutedSheet>
  );
}

interface ActionsProps {
  list: ShoppingList;
  close: () => void;
  ask: typeof askToConfirm;
}

function Actions({ list, close, ask }: ActionsProps) {
  const { id, name, locked = false } = list;
  const { replaceSheet } = useNavigation();
  const { askCopyToClipboard, askCutToClipboard, clipboardFor, pasteClipboard } =
    useListClipboard();
  const { categorizeList, isBusy } = useCategorizeList();
  const { doneCount, clearDone } = useClearDone(list);
  const { shareList } = useListShare();
  const busy = isBusy(id);
  const hasNamedItems = namedItems(id).length > 0;
  const offer = clipboardFor(id);
  const removed = list.removedItems?.length ?? 0;
  const withCount = (label: string, count = 0) => (count ? `${label} (${count})` : label);

  const closeAnd = (act: (list: ShoppingList) => void) => () => {
    close();
    act(list);
  };
  const categorize = async () => {
    const confirmed = await ask({
      title: "Rozřadit do kategorií",
      text: `Opravdu rozřadit položky v košíku „${name}“ do kategorií? Přepíše to jejich dosavadní zařazení a podle potřeby založí nové kategorie.`,
      confirm: "Rozřadit",
    });
    if (confirmed) categorizeList(id);
  };
  const clear = async () => {
    const confirmed = await ask({
      title: "Uklidit hotové",
      text: `Opravdu uklidit hotové položky (${doneCount})? Smažou se z košíku — vrátit je půjde z historie položek.`,
      confirm: "Uklidit",
    });
    if (confirmed && clearDone().ok) close();
  };

  return (
    <div className="menu-grid">
      <MenuTile
        icon={<Copy />}
        label="Kopírovat"
        disabled={busy || !hasNamedItems}
        onClick={closeAnd(askCopyToClipboard)}
      />
      <MenuTile
        icon={<Scissors />}
        label="Vyjmout"
        disabled={busy || !hasNamedItems || locked}
        onClick={closeAnd(askCutToClipboard)}
      />
      <MenuTile
        icon={<ClipboardPaste />}
        label={withCount("Vložit", offer?.count)}
        title={offer ? `Z „${offer.name}“ (${offer.count})` : undefined}
        disabled={busy || !offer?.canPaste || locked}
        onClick={closeAnd(pasteClipboard)}
      />
      <MenuTile
        icon={<Pencil />}
        label="Upravit"
        disabled={busy || locked}
        onClick={() => replaceSheet("listEdit", { id })}
      />
      <MenuTile icon={<ShareIcon />} label="Sdílet" disabled={busy} onClick={closeAnd(shareList)} />
      <MenuTile
        icon={<FileDown />}
        label="Export"
        disabled={busy}
        onClick={() => replaceSheet("listExport", { id })}
      />
      <MenuTile
        icon={busy ? <SpinnerIcon /> : <Layers />}
        label={busy ? "Řadím…" : "Rozřadit"}
        disabled={busy || !hasNamedItems || locked}
        onClick={categorize}
      />
      <MenuTile
        icon={<BrushCleaning />}
        label={withCount("Uklidit", doneCount)}
        ariaLabel="Uklidit hotové položky"
        disabled={busy || locked || !doneCount}
        onClick={clear}
      />
      <MenuTile
        icon={<History />}
        label={withCount("Historie", removed)}
        ariaLabel="Historie smazaných položek"
        disabled={busy}
        onClick={() => replaceSheet("listItemHistory", { id })}
      />
    </div>
  );
}

function Settings({ list, ask }: Omit<ActionsProps, "close">) {
  const { id, locked = false } = list;
  const { replaceSheet } = useNavigation();
  const { prefs, setPrefs } = useSettings();
  return (
    <div className="pane row-group">
      <SettingsRow
        icon={<ArrowDownUp />}
        label="Seřadit"
        value={sortOptionLabel(itemSortOptions, prefs.itemSort)}
        arrow
        onClick={() => replaceSheet("listSort", { id })}
      />
      {!list.sharedBy && (
        <SwitchRow
          icon={<LockIcon />}
          label="Zamknout košík"
          on={locked}
          onToggle={(on) => listOperations.setListLocked(id, on)}
        />
      )}
      <SwitchRow
        icon={<RowsIcon />}
        label="Seskupit podle kategorií"
        on={showCategoriesFor(list, prefs)}
        onToggle={(on) => listOperations.setListShowCategories(id, on)}
      />
      <SwitchRow
        icon={<StickyNote />}
        label="Poznámky a AI"
        on={prefs.showItemNotesInList}
        onToggle={(on) => setPrefs({ showItemNotesInList: on })}
      />
      {!list.sharedBy && <ListSharingRows list={list} ask={ask} />}
      {!list.sharedBy && <ListPublishRow list={list} />}
    </div>
  );
}

function RemoveButton({ list, close }: { list: ShoppingList; close: () => void }) {
  const { home } = useNavigation();
  const remove = async () => {
    close();
    if (await confirmAndDeleteList(list, "košík")) home();
  };
  return (
    <button type="button" className="btn btn--danger btn--wide menu-danger" onClick={remove}>
      <TrashIcon />
      {list.sharedBy ? "Skrýt sdílený košík" : "Odstranit košík"}
    </button>
  );
}
