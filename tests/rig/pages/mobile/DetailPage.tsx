/*
 * Offers two ways on from a list, its menu and its calendar. The menu route takes the id in an
 * object, the calendar route takes it bare.
 */
import { useNavigation } from "../../../../src/shell/navigation/useNavigation";
import { RigButton, RigPage } from "../../RigPage";

export default function DetailPage({ id }: { id: string }) {
  const { navigate } = useNavigation();
  return (
    <RigPage title={`Seznam ${id}`}>
      <RigButton onPress={() => navigate("listMenu", { id })}>Menu</RigButton>
      <RigButton onPress={() => navigate("cartCalendar", id)}>Kalendář seznamu</RigButton>
    </RigPage>
  );
}
