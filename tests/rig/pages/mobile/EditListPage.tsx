/*
 * Opens a sheet whose uncontrolled input starts out holding the id.
 */
import { RigSheet } from "../../RigSheet";

export default function EditListPage({ id }: { id: string }) {
  return (
    <RigSheet title={`Upravit seznam ${id}`}>
      <input aria-label="Název" defaultValue={id} />
    </RigSheet>
  );
}
