/*
 * Gives the desktop history page a title different from the mobile one.
 */
import { RigPage } from "../../RigPage";

export default function HistoryPage() {
  return <RigPage title="Historie na stole" />;
}
