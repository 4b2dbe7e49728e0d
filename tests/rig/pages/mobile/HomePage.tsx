import { RigLinks, RigPage } from "../../RigPage";

export default function HomePage() {
  return (
    <RigPage title="Domů">
      <RigLinks to={["/list/a", "/list/b", "/basket", "/list/new"]} />
    </RigPage>
  );
}
