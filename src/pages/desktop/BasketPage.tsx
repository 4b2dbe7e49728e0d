import type { ComponentProps } from "react";
import { basketId } from "../../state/listConstants";
import DetailPage from "./DetailPage";

export default function BasketPage(props: ComponentProps<typeof DetailPage>) {
  return <DetailPage {...props} id={basketId} />;
}
