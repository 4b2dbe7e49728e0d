import type { DndContextProps, UniqueIdentifier } from "@dnd-kit/core";

/** The `accessibility` of every `DndContext`: screen readers hear Czech and names, not ids. */
export function dragAnnouncements(
  nameOf: (id: string) => string | undefined,
): DndContextProps["accessibility"] {
  const name = ({ id }: { id: UniqueIdentifier }) => nameOf(String(id));
  const moved = (active: { id: UniqueIdentifier }) => name(active) || "bez názvu";
  return {
    screenReaderInstructions: { draggable: "Podrž a přetáhni na nové místo." },
    announcements: {
      onDragStart: ({ active }) => `Přesouváš: ${moved(active)}.`,
      onDragOver({ active, over }) {
        const target = over && over.id !== active.id && name(over);
        return target ? `Nad: ${target}.` : undefined;
      },
      onDragEnd: ({ active, over }) =>
        over ? `Přesunuto: ${moved(active)}.` : `Zůstává na místě: ${moved(active)}.`,
      onDragCancel: ({ active }) => `Přesun zrušen: ${moved(active)}.`,
    },
  };
}
