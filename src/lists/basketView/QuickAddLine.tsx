import { useAtom } from "jotai";
import { Mic } from "lucide-react";
import { useEffect, useRef } from "react";
import { ToolbarButton } from "../../shell/ds/buttons";
import { useNavigation } from "../../shell/navigation/useNavigation";
import { useQuickAdd } from "../useQuickAdd";
import { AddLine } from "./AddLine";
import { quickAddFocusAtom } from "./quickAddFocus";

/** The quick-add field with its dictation button. */
export function QuickAddLine({ listId }: { listId: string }) {
  const { add, pending } = useQuickAdd(listId);
  const { navigate } = useNavigation();
  const field = useRef<HTMLInputElement>(null);
  const [focusRequest, setFocusRequest] = useAtom(quickAddFocusAtom);

  useEffect(() => {
    if (focusRequest?.listId !== listId) return;
    setFocusRequest(null);
    field.current?.focus();
  }, [focusRequest, setFocusRequest, listId]);

  return (
    <AddLine
      field={field}
      busy={pending > 0}
      onAdd={(text, onAdded) => {
        if (add(text).ok) onAdded();
      }}
    >
      <ToolbarButton quiet icon={<Mic />} onClick={() => navigate("voice", { listId })}>
        Diktovat
      </ToolbarButton>
    </AddLine>
  );
}
