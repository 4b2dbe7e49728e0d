import { BasketPreview } from "../../lists/basketView/BasketPreview";
import { useSharePreview } from "../../sharing/preview/useSharePreview";

export default function SharePreviewPage({ token }: { token?: string }) {
  return <BasketPreview {...useSharePreview(token)} />;
}
