import { useSetAtom } from "jotai";
import { basketDialogAtom } from "../../../../src/state/desktopRequests";
import { RigButton, RigPage } from "../../RigPage";

export default function DetailPage({ id }: { id: string }) {
  const edit = useSetAtom(basketDialogAtom);
  return (
    <RigPage title={`Seznam ${id} na novém stole`}>
      <RigButton onPress={() => edit({ listId: id })}>Upravit košík</RigButton>
    </RigPage>
  );
}
