/*
 * Looks up a list by its token and spreads it into the app's basket preview.
 */
import { BasketPreview } from "../../../../src/lists/basketView/BasketPreview";
import { useSharedList } from "../../sharedList";

export default function SharePreviewPage({ token }: { token: string }) {
  return <BasketPreview {...useSharedList(token)} />;
}
