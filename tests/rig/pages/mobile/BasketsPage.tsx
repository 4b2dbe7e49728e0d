/*
 * Shows the shared test frame under the plural title "Košíky".
 */
import { RigPage } from "../../RigPage";

export default function BasketsPage() {
  return <RigPage title="Košíky" />;
}
