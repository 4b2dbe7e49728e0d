/*
 * Shows the shared test frame under the title "Komunita".
 */
import { RigPage } from "../../RigPage";

export default function CommunityPage() {
  return <RigPage title="Komunita" />;
}
