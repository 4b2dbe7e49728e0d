import { PageContent } from "framework7-react";
import { EmptyState } from "../../shell/controls/EmptyState";
import { SubHeader } from "../../shell/navigation/SubHeader";
import { useNavigation } from "../../shell/navigation/useNavigation";

/**
 * Shown for a list that isn't on this device. Render it inside the page's own `Page`: sync may add
 * or remove the list at any time, and the router loses a page whose element is replaced.
 */
export function ListNotFound({ title = "Detail" }: { title?: string }) {
  const { up } = useNavigation();
  return (
    <>
      <SubHeader title={title} onBack={up} />
      <PageContent>
        <EmptyState emoji="🧺" title="Seznam nenalezen" />
      </PageContent>
    </>
  );
}
