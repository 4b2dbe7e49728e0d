import { RigLinks } from "../../RigPage";
import { RigSheet } from "../../RigSheet";

export default function ListMenuPage({ id }: { id: string }) {
  return (
    <RigSheet title="Menu seznamu">
      <RigLinks to={[`/list/${id}/edit`, "/basket"]} />
    </RigSheet>
  );
}
