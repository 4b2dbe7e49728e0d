import { RigPage } from "../../RigPage";

export default function CalendarPage() {
  return <RigPage title="Kalendář" />;
}
