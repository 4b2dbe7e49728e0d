import { RigLinks, RigPage } from "../../RigPage";

export default function DetailPage({ id }: { id: string }) {
  return (
    <RigPage title={`Seznam ${id}`}>
      <RigLinks to={["/", `/list/${id}/menu`]} />
    </RigPage>
  );
}
