import type { Active, DndContextProps, Over, UniqueIdentifier } from "@dnd-kit/core";

interface Place {
  active: Active;
  over: Over | null;
}

/**
 * The `accessibility` of every `DndContext`: screen readers hear Czech and names, not ids.
 * `isBelow` tells whether a drop on a row of another group goes after it.
 */
export function dragAnnouncements(
  nameOf: (id: string) => string | undefined,
  isBelow: (place: Place) => boolean = () => false,
): DndContextProps["accessibility"] {
  const name = ({ id }: { id: UniqueIdentifier }) => nameOf(String(id));
  const moved = (active: { id: UniqueIdentifier }) => name(active) || "bez názvu";
  const place = ({ active, over }: Place) => {
    if (over?.id === active.id) return `Přesouváš: ${moved(active)}.`;
    const target = over && name(over);
    if (!target) return undefined;
    const [from, to] = [active, over].map(({ data }) => data.current?.sortable);
    if (!to) return `Nad: ${target}.`;
    const isAfter =
      from?.containerId === to.containerId ? from.index < to.index : isBelow({ active, over });
    return `${isAfter ? "Za" : "Před"}: ${target}.`;
  };
  return {
    screenReaderInstructions: {
      draggable:
        "Podrž a přetáhni na nové místo. Na klávesnici zvedni mezerníkem, přesuň šipkami a polož mezerníkem; Escape přesun zruší.",
    },
    announcements: {
      onDragStart: ({ active }) => `Přesouváš: ${moved(active)}.`,
      onDragMove: place,
      onDragOver: place,
      onDragEnd: ({ active, over }) =>
        over ? `Přesunuto: ${moved(active)}.` : `Zůstává na místě: ${moved(active)}.`,
      onDragCancel: ({ active }) => `Přesun zrušen: ${moved(active)}.`,
    },
  };
}
