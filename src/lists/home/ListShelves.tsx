import { DndContext, type DragEndEvent, DragOverlay } from "@dnd-kit/core";
import {
  rectSortingStrategy,
  SortableContext,
  verticalListSortingStrategy,
} from "@dnd-kit/sortable";
import { type ReactNode, useDeferredValue, useEffect, useRef, useState } from "react";
import { dragAnnouncements } from "../../shell/dragAnnouncements";
import { useHaptics } from "../../shell/haptics/useHaptics";
import { PencilIcon, PlusIcon, TrashIcon } from "../../shell/icons";
import { useNavigation } from "../../shell/navigation/useNavigation";
import type { Folder, ShoppingList } from "../../state/types";
import { useAppState } from "../../state/useAppState";
import { useSettings } from "../../state/useSettings";
import { counted } from "../../utils/counted";
import { toggled } from "../../utils/toggled";
import { listOperations } from "../listOperations";
import { useFolders } from "../useFolders";
import { dropList, nextHero } from "./dropList";
import { GroupToggle } from "./GroupToggle";
import { HeroCard } from "./HeroCard";
import type { HomeGroups, Shelf } from "./homeGroups";
import { ListCard, type ListCardActions } from "./ListCard";
import "./ListShelves.css";
import { ListTools } from "./ListTools";
import {
  chooseFolder,
  confirmAndDeleteDone,
  confirmAndDeleteList,
  confirmFolderRemoval,
} from "./listDialogs";
import {
  dropTarget,
  HeroDraggable,
  ListDropContainer,
  SortableListCard,
  underPointer,
  useHoldToDrag,
} from "./listDrag";

const stepMs = 60;
const settledAfterMs = 2000;
/** Cards per shelf in the first render, enough to fill a phone's screen. The rest are deferred. */
const firstCards = 8;

function useCardActions(folders: readonly Folder[]) {
  const { navigate } = useNavigation();
  return (list: ShoppingList): ListCardActions => ({
    onOpen: () => navigate("detail", { id: list.id }),
    onEdit: () => navigate("listEdit", { id: list.id }),
    onDelete: () => confirmAndDeleteList(list),
    onToggleFavorite: () => listOperations.toggleListFavorite(list.id),
    onMove: list.sharedBy
      ? undefined
      : () => (folders.length ? chooseFolder(list, folders) : navigate("folderNew")),
  });
}

/** The drag overlay shows the same buttons, inert. */
function overlayActions(list: ShoppingList): ListCardActions {
  const nothing = () => {};
  return {
    onEdit: nothing,
    onDelete: nothing,
    onToggleFavorite: nothing,
    onMove: list.sharedBy ? undefined : nothing,
  };
}

/** Cards play their entry animation only until the page has settled. */
function useSettled() {
  const [settled, setSettled] = useState(false);
  useEffect(() => {
    const timer = setTimeout(() => setSettled(true), settledAfterMs);
    return () => clearTimeout(timer);
  }, []);
  return [settled, () => setSettled(true)] as const;
}

interface ListShelvesProps {
  lists: readonly ShoppingList[];
  groups: HomeGroups;
  /** Rendered between the hero and the shelves. */
  children: ReactNode;
}

/** The hero, the folders and the open and finished lists, with drag and drop between them. */
export function ListShelves({ lists, groups, children }: ListShelvesProps) {
  const { prefs } = useSettings();
  const { folders, removeFolder } = useFolders();
  const recipes = useAppState((state) => state.recipes);
  const { navigate } = useNavigation();
  const { dragImpact } = useHaptics();
  const actionsOf = useCardActions(folders);
  const sensors = useHoldToDrag();
  const shelves = useRef<HTMLDivElement>(null);

  const [inRows, setInRows] = useState(false);
  const [closedFolders, setClosedFolders] = useState<ReadonlySet<string>>(new Set());
  const doneStartsClosed = prefs.doneCarts === "hide";
  const [doneClosed, setDoneClosed] = useState(doneStartsClosed);
  useEffect(() => setDoneClosed(doneStartsClosed), [doneStartsClosed]);

  const [settled, settle] = useSettled();
  const [dragged, setDragged] = useState<{ id: string; width?: number } | null>(null);
  const draggedList = lists.find(({ id }) => id === dragged?.id);

  const startDrag = (id: string) => {
    settle();
    const firstCard = shelves.current?.querySelector(".list-card");
    const heroWidth = firstCard?.clientWidth ?? (inRows ? 320 : 168);
    setDragged({ id, width: id === groups.hero?.id ? heroWidth : undefined });
    dragImpact();
  };

  const drop = ({ active, over }: DragEndEvent) => {
    setDragged(null);
    const list = lists.find(({ id }) => id === active.id);
    const to: Shelf | undefined = over?.data.current?.shelf;
    if (!list || !over || !to) return;
    const from: Shelf | null = active.data.current?.shelf ?? null;
    const result = dropList(groups, { list, from, to, over: String(over.id) });
    if (!result) return;
    if ((list.folderId || null) !== result.folderId)
      listOperations.moveListToFolder(list.id, result.folderId);
    listOperations.reorderLists(result.order);
    if (list.id === groups.hero?.id) {
      const next = nextHero(lists, groups, list, result, to);
      if (next) listOperations.setActive(next);
    }
    dragImpact();
  };

  const cardLimit = useDeferredValue(Number.POSITIVE_INFINITY, firstCards);
  const layout = inRows ? "card-list" : "card-grid";
  const cards = (shelf: Shelf, shown: ShoppingList[]) => (
    <SortableContext
      items={shown.map(({ id }) => id)}
      strategy={inRows ? verticalListSortingStrategy : rectSortingStrategy}
    >
      {shown.slice(0, cardLimit).map((list, position) => (
        <SortableListCard
          key={list.id}
          {...actionsOf(list)}
          list={list}
          shelf={shelf}
          delay={position * stepMs}
          entering={!settled}
        />
      ))}
    </SortableContext>
  );

  return (
    <DndContext
      sensors={sensors}
      accessibility={dragAnnouncements(
        (id) =>
          (
            lists.find((list) => list.id === id) ??
            folders.find((folder) => id.endsWith(`:${folder.id}`))
          )?.name,
      )}
      collisionDetection={dropTarget}
      onDragStart={({ active }) => startDrag(String(active.id))}
      onDragEnd={drop}
      onDragCancel={() => setDragged(null)}
    >
      {groups.hero && (
        <HeroDraggable id={groups.hero.id}>
          <HeroCard list={groups.hero} {...actionsOf(groups.hero)} />
        </HeroDraggable>
      )}
      {children}
      <ListTools inRows={inRows} onInRows={setInRows} />

      <div ref={shelves}>
        {groups.folders.map(({ folder, lists: filed }) => {
          const shelf: Shelf = `folder:${folder.id}`;
          const open = !closedFolders.has(folder.id);
          // The hero and lists without the chosen category aren't on the folder's shelf.
          const hasLists = lists.some(({ folderId }) => folderId === folder.id);
          const recipeCount = recipes.filter(({ folderId }) => folderId === folder.id).length;
          const content = recipeCount
            ? counted(recipeCount, "recept", "recepty", "receptů")
            : "Zatím prázdná";
          return (
            <section key={folder.id} className="folder">
              <ListDropContainer
                shelf={shelf}
                id={`folder-head:${folder.id}`}
                className="group-head"
              >
                <GroupToggle
                  emoji={folder.emoji ?? "📁"}
                  name={folder.name}
                  count={filed.length + recipeCount}
                  open={open}
                  onToggle={() => setClosedFolders(toggled(closedFolders, folder.id))}
                />
                <button
                  type="button"
                  className="icon-btn"
                  aria-label="Upravit složku"
                  onClick={() => navigate("folderEdit", { id: folder.id })}
                >
                  <PencilIcon />
                </button>
                <button
                  type="button"
                  className="icon-btn"
                  aria-label="Odstranit složku"
                  onClick={async () => {
                    if (await confirmFolderRemoval(folder, recipeCount)) removeFolder(folder.id);
                  }}
                >
                  <TrashIcon />
                </button>
              </ListDropContainer>
              {open && (
                <ListDropContainer shelf={shelf} className={hasLists ? layout : "folder-empty"}>
                  {hasLists
                    ? cards(shelf, filed)
                    : `${content} — košík sem přetáhneš, nebo přesuneš přes ikonu složky na jeho kartě.`}
                </ListDropContainer>
              )}
            </section>
          );
        })}

        <ListDropContainer shelf="root" className={layout}>
          {cards("root", groups.root)}
          <button type="button" className="new-card" onClick={() => navigate("newList")}>
            <PlusIcon />
            Nový seznam
          </button>
        </ListDropContainer>

        {groups.done.length > 0 && (
          <>
            <div className="group-head done-head">
              <GroupToggle
                emoji="✅"
                name="Hotové"
                count={groups.done.length}
                open={!doneClosed}
                onToggle={() => setDoneClosed(!doneClosed)}
              />
              <button
                type="button"
                className="icon-btn"
                aria-label="Odstranit hotové košíky"
                onClick={() => confirmAndDeleteDone(groups.done)}
              >
                <TrashIcon />
              </button>
            </div>
            {!doneClosed && (
              <ListDropContainer shelf="done" className={layout}>
                {cards("done", groups.done)}
              </ListDropContainer>
            )}
          </>
        )}
      </div>

      <DragOverlay
        dropAnimation={null}
        className={inRows ? "card-list" : undefined}
        modifiers={dragged?.width ? [underPointer] : undefined}
        style={dragged?.width ? { width: dragged.width, height: "auto" } : undefined}
      >
        {draggedList && (
          <ListCard
            {...overlayActions(draggedList)}
            list={draggedList}
            className="is-drag-overlay"
          />
        )}
      </DragOverlay>
    </DndContext>
  );
}
