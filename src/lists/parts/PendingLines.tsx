import { usePendingLines } from "../useQuickAdd";
import "./PendingLines.css";

interface PendingLinesProps {
  listId: string;
  parentId?: string | null;
}

/** What was typed into quick add, at the end of the items until the parser has answered. */
export function PendingLines({ listId, parentId }: PendingLinesProps) {
  const lines = usePendingLines(listId, parentId);
  if (!lines.length) return null;
  return (
    <div className="pending-lines">
      {lines.map(({ id, text }) => (
        <p key={id}>{text}</p>
      ))}
    </div>
  );
}
