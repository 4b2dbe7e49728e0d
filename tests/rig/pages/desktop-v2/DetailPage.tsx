/*
 * Repeats the id in a title that differs from the mobile page's.
 */
import { RigPage } from "../../RigPage";

export default function DetailPage({ id }: { id: string }) {
  return <RigPage title={`Seznam ${id} na novém stole`} />;
}
