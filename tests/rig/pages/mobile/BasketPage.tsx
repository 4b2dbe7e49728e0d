import { RigLinks, RigPage } from "../../RigPage";

export default function BasketPage() {
  return (
    <RigPage title="Košík">
      <RigLinks to={["/", "/list/a"]} />
    </RigPage>
  );
}
