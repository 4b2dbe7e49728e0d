import { Page } from "framework7-react";
import { BasketCards } from "../../lists/home/BasketCards";

export default function BasketsPage() {
  return (
    <Page name="baskets">
      <BasketCards />
    </Page>
  );
}
