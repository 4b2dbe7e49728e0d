import { DndContext } from "@dnd-kit/core";
import { useAtomValue } from "jotai";
import { useCallback, useMemo, useRef, useState } from "react";
import { mapSymbolCategoryTable } from "../../catalogue/symbolCategories";
import { useMapSymbols } from "../../catalogue/useMapSymbols";
import { dropInLevel } from "../../lists/rows/boardDrop";
import { CategorySection } from "../../lists/rows/CategorySection";
import {
  asLifted,
  dragGroupsOf,
  MeasureAgain,
  RowDragOverlay,
  roomInGroup,
} from "../../lists/rows/dragParts";
import { blockSize, NearBlock } from "../../lists/rows/NearBlock";
import { SortableLevel } from "../../lists/rows/SortableLevel";
import { type DropEvent, useBoardDrag } from "../../lists/rows/useBoardDrag";
import { standsAsDone, useHeldRows } from "../../lists/rows/useHeldRows";
import { EmptyState } from "../../shell/controls/EmptyState";
import { useFlipMove } from "../../shell/useFlipMove";
import { prefsAtom } from "../../state/prefs";
import type { ItemCategory, MapPlace } from "../../state/types";
import { isOwnPlace, sortPlaces } from "../placeRecords";
import { removePlaceWithUndo } from "../places/placeRemoval";
import { mapPlaceOperations, useMapPlaces } from "../useMapPlaces";
import { groupPlaces, otherGroupKey, type PlaceGroup, placeMoveOf } from "./placeGroups";
import { editPlace, SavedPlaceOverview } from "./SavedPlaceOverview";
import { type PlaceActions, SavedPlaceRow } from "./SavedPlaceRow";
import "./SavedPlacesList.css";

interface SavedPlacesListProps {
  /** By group key. */
  folded: Readonly<Record<string, boolean>>;
  onFold: (key: string, folded: boolean) => void;
  /** Keep its identity, or every row renders again. */
  onShowOnMap: (place: MapPlace) => void;
}

const otherGroup = { key: otherGroupKey, name: "Ostatní", emoji: "📍" };
const familyGroup = { key: "family", name: "Místa rodiny", emoji: "👪" };

/** As many as the tallest phone shows. */
const firstRowCount = 16;

/** The user's places by symbol, and the family's under them. */
export function SavedPlacesList({ folded, onFold, onShowOnMap }: SavedPlacesListProps) {
  const prefs = useAtomValue(prefsAtom);
  const { animations, doneToBottom, doneToBottomDelay } = prefs;
  const { symbols, custom } = useMapSymbols();
  const categories = useMemo(() => mapSymbolCategoryTable(custom), [custom]);
  const { mapPlaces } = useMapPlaces();
  const sorted = useMemo(() => sortPlaces(mapPlaces), [mapPlaces]);
  const byId = useMemo(() => new Map(mapPlaces.map((place) => [place.id, place])), [mapPlaces]);
  const [overviewId, setOverviewId] = useState("");
  const overview = byId.get(overviewId);

  const page = useRef<HTMLDivElement>(null);
  const flip = useFlipMove(page);
  const animate = useCallback(
    (ids: readonly string[]) => animations && flip(ids),
    [animations, flip],
  );
  const { drag, dragContext } = useBoardDrag();
  const { heldToggleIds } = useHeldRows({
    rows: mapPlaces,
    paused: drag !== null,
    onRelease: animate,
  });

  const actions = useMemo<PlaceActions>(
    () => ({
      toggle({ id }) {
        if (doneToBottom && !doneToBottomDelay) animate([id]);
        mapPlaceOperations.toggleMapPlace(id);
      },
      remove: (place) => removePlaceWithUndo(place),
      overview: ({ id }) => setOverviewId(id),
      edit: editPlace,
      showOnMap: onShowOnMap,
    }),
    [doneToBottom, doneToBottomDelay, animate, onShowOnMap],
  );

  const own = sorted.filter(isOwnPlace);
  const family = prefs.familyPlaces ? sorted.filter((place) => !isOwnPlace(place)) : [];
  const sinks = (place?: MapPlace) =>
    doneToBottom && place !== undefined && standsAsDone(place, heldToggleIds);
  const order = groupPlaces(own, { symbols: prefs.showCategories ? symbols : null, sinks });
  const lifted = drag?.groups;
  const groups = lifted ? asLifted(lifted, (id) => byId.get(id) ?? null) : order.groups;
  const dragged = drag && byId.get(drag.activeId);
  const firstRows = new Set(
    [...groups.flatMap(({ items }) => items), ...order.done, ...family].slice(0, firstRowCount),
  );

  const onDrop = ({ drag: { activeId: itemId }, overId, below }: DropEvent) => {
    const shown = dragGroupsOf(groups);
    const drop = dropInLevel({
      itemId,
      overId,
      below,
      groups: shown,
      doneIds: [],
      standsAsDone: (id) => sinks(byId.get(id)),
    });
    const move = drop && placeMoveOf(drop, shown);
    if (move) mapPlaceOperations.moveMapPlace(itemId, move);
  };

  const rows = ({ key, items }: PlaceGroup, movable = prefs.dragReorder) => {
    const room = roomInGroup(drag, key);
    const blocks = Array.from({ length: Math.ceil(items.length / blockSize) }, (_, index) => {
      const start = index * blockSize;
      const places = items.slice(start, start + blockSize);
      return (
        <NearBlock
          key={start}
          rowCount={places.length}
          startsNear={places.some((place) => firstRows.has(place))}
          pinned={places.some((place) => place === dragged)}
        >
          {places.map((place, offset) => (
            <SavedPlaceRow
              key={place.id}
              place={place}
              actions={actions}
              movable={movable}
              shift={room && start + offset >= room.from ? room.gap : 0}
            />
          ))}
        </NearBlock>
      );
    });
    return (
      <div
        key={key}
        className={prefs.joinedItems ? "pane items-joined" : "items-apart"}
        style={{ paddingBottom: room?.gap }}
      >
        <SortableLevel id={key} items={items}>
          {blocks}
        </SortableLevel>
      </div>
    );
  };

  const section = (group: PlaceGroup, category: ItemCategory, movable?: boolean) => (
    <CategorySection
      key={group.key}
      groupKey={group.key}
      category={category}
      count={group.items.length}
      open={!folded[group.key]}
      onFold={onFold}
      emptyHint={null}
    >
      {!(lifted && folded[group.key]) && rows(group, movable)}
    </CategorySection>
  );

  return (
    <div
      ref={page}
      className="page-content saved-places"
      role="tabpanel"
      aria-label="Uložená místa"
    >
      <DndContext
        {...dragContext({
          lift: () => ({ depth: 0, groups: dragGroupsOf(groups) }),
          onDrop,
          nameOf: (id) => (byId.get(id) ?? categories[id])?.name,
        })}
      >
        {own.length ? (
          groups.map((group) =>
            prefs.showCategories
              ? section(group, categories[group.key] ?? otherGroup)
              : rows(group),
          )
        ) : (
          <EmptyState
            emoji="📍"
            title="Žádná uložená místa"
            hint="Na mapě ťukni na místo a označ ho symbolem"
          />
        )}
        {order.done.length > 0 && (
          <div className="done-rows">{rows({ key: "done", items: order.done }, false)}</div>
        )}
        {family.length > 0 && section({ key: familyGroup.key, items: family }, familyGroup, false)}
        <RowDragOverlay>{dragged && <SavedPlaceRow place={dragged} />}</RowDragOverlay>
        {lifted && <MeasureAgain after={drag.target?.key} />}
      </DndContext>
      {overview && <SavedPlaceOverview place={overview} onClose={() => setOverviewId("")} />}
    </div>
  );
}
