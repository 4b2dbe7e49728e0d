import { useAtomValue, useSetAtom } from "jotai";
import { useEffect } from "react";
import { useNavigation } from "../../src/shell/navigation/useNavigation";
import { itemDetailBackAtom, openItemDetailAtom } from "../../src/state/interfaceAtoms";
import { RigButton } from "./RigPage";

/** What the item editor tells the rest of the app, and how often it was asked to close. */
export function RigItemEditor({ listId, itemId }: { listId: string; itemId: string }) {
  const { navigate } = useNavigation();
  const asked = useAtomValue(itemDetailBackAtom);
  const setOpen = useSetAtom(openItemDetailAtom);
  useEffect(() => {
    setOpen({ listId, itemId, create: false });
    return () => setOpen(null);
  }, [listId, itemId, setOpen]);
  return (
    <>
      <p role="status">Editor má skončit: {asked}</p>
      <RigButton onPress={() => navigate("cartCategoryPick")}>Vybrat kategorii</RigButton>
    </>
  );
}
