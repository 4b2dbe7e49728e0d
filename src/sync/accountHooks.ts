/** The root hooks of sync. Their state is module-level, so mounting them again does no harm. */

import { useEffect } from "react";
import { watchAccountSandbox } from "./account/accountSwitch";
import { startPreview } from "./account/preview";
import { watchResumeRefresh } from "./account/refreshOnResume";
import { type PendingLinks, watchStartupSync } from "./account/startupSync";
import { watchAnonUpload } from "./account/uploadAnonState";
import { watchServerIds } from "./flush/serverIds";
import { startSyncLoop } from "./flush/syncLoop";
import { watchHub } from "./hub/hubConnection";
import { type AddNotification, listHubHandlers } from "./hub/listHubHandlers";
import { serveRefreshRequests } from "./resync";
import { requestRefresh } from "./syncStatus";

export const useAccountSandbox = () => useEffect(watchAccountSandbox, []);

export const useUploadAnonState = () => useEffect(watchAnonUpload, []);

export function useServerListsSync(links: PendingLinks): void {
  useEffect(() => watchStartupSync(links), [links]);
}

export const usePreviewMode = () => useEffect(startPreview, []);

export const useRefreshOnResume = () => useEffect(watchResumeRefresh, []);

export const useApplyServerIds = () => useEffect(watchServerIds, []);

export function useSync(): void {
  useEffect(startSyncLoop, []);
  useEffect(serveRefreshRequests, []);
}

export function useListHubEvents(addNotification: AddNotification): void {
  useEffect(() => watchHub(listHubHandlers(addNotification), requestRefresh), [addNotification]);
}
