/*
 * Shows the shared test frame under the title "Notifikace".
 */
import { RigPage } from "../../RigPage";

export default function NotificationsPage() {
  return <RigPage title="Notifikace" />;
}
