import { useEffect } from "react";
import { keepSession } from "../../auth/sessionKeeper";
import { useBudgetMerge } from "../../insights/useBudgetMerge";
import { addNotification } from "../../notifications/notificationFeed";
import { pendingLinks } from "../../sharing/pendingLinks";
import {
  useAccountSandbox,
  useApplyServerIds,
  useListHubEvents,
  usePreviewMode,
  useRefreshOnResume,
  useServerListsSync,
  useSync,
  useUploadAnonState,
} from "../../sync/accountHooks";

/**
 * Sign-in, merge, sync and hub, in this order. A lazy chunk that mounts at once if the splash waits
 * for the merge. It remounts with the layout, so its hooks keep their state in modules.
 */
export default function Account() {
  useEffect(keepSession, []);
  useBudgetMerge();
  useAccountSandbox();
  useUploadAnonState();
  useServerListsSync(pendingLinks);
  usePreviewMode();
  useRefreshOnResume();
  useApplyServerIds();
  useSync();
  useListHubEvents(addNotification);
  return null;
}
