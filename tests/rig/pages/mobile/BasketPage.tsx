/*
 * Shows the shared test frame under the singular title "Košík".
 */
import { RigPage } from "../../RigPage";

export default function BasketPage() {
  return <RigPage title="Košík" />;
}
