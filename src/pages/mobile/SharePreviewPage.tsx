import { ListPreview } from "../../lists/parts/ListPreview";
import { useSharePreview } from "../../sharing/preview/useSharePreview";

export default function SharePreviewPage({ token }: { token?: string }) {
  return <ListPreview {...useSharePreview(token)} />;
}
