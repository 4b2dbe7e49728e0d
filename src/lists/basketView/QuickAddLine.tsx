import { useAtom } from "jotai";
import { Mic, Plus } from "lucide-react";
import { type SubmitEvent, useEffect, useRef } from "react";
import { ToolbarButton } from "../../shell/ds/buttons";
import { useNavigation } from "../../shell/navigation/useNavigation";
import { routeIsBuilt } from "../../shell/routes/appRoutes";
import { quickAddFocusAtom } from "../../state/desktopRequests";
import { useQuickAdd } from "../useQuickAdd";

/** Where new items are written, one after the other. */
export function QuickAddLine({ listId }: { listId: string }) {
  const { add } = useQuickAdd(listId);
  const { navigate } = useNavigation();
  const field = useRef<HTMLInputElement>(null);
  const [focusRequest, setFocusRequest] = useAtom(quickAddFocusAtom);

  useEffect(() => {
    if (focusRequest?.listId !== listId) return;
    setFocusRequest(null);
    field.current?.focus();
  }, [focusRequest, setFocusRequest, listId]);

  const submit = (event: SubmitEvent<HTMLFormElement>) => {
    event.preventDefault();
    const text = field.current?.value.trim();
    if (!text) return;
    add(text);
    event.currentTarget.reset();
  };

  return (
    <form className="basket-add" onSubmit={submit}>
      <Plus />
      <input
        ref={field}
        data-row-stop=""
        aria-label="Rychlé přidání"
        placeholder="Rychlé přidání — napište položku a stiskněte Enter"
        autoComplete="off"
      />
      {routeIsBuilt("voice") && (
        <ToolbarButton quiet icon={<Mic />} onClick={() => navigate("voice", { listId })}>
          Diktovat
        </ToolbarButton>
      )}
    </form>
  );
}
