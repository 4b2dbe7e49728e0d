import { ListPreview } from "../../../../src/lists/parts/ListPreview";
import { useSharedList } from "../../sharedList";

export default function SharePreviewPage({ token }: { token: string }) {
  return <ListPreview {...useSharedList(token)} />;
}
