import { ShoppingBag } from "lucide-react";
import { PageToolbar } from "../../shell/ds/PageToolbar";
import { PulseIcon } from "../../shell/ds/PulseIcon";
import { BasketCrumb } from "./BasketToolbar";

/** The content of a desktop-v2 page whose list is gone. */
export function BasketNotFound() {
  return (
    <>
      <PageToolbar>
        <BasketCrumb />
      </PageToolbar>
      <div className="ds-empty">
        <PulseIcon icon={<ShoppingBag />} />
        Košík nenalezen.
      </div>
    </>
  );
}
