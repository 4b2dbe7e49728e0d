/*
 * Shows the shared test frame as a list's calendar.
 */
import { RigPage } from "../../RigPage";

export default function CartCalendarPage() {
  return <RigPage title="Kalendář seznamu" />;
}
