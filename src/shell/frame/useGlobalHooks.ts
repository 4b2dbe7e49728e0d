import { useEffect } from "react";
import { useAutoListStyle } from "../../lists/autoListStyle";
import { sweepRemovedItems } from "../../lists/removedItems";
import { expireTrash } from "../../lists/trash/trashOperations";
import { useDensity } from "../appearance/useDensity";
import { useLocale } from "../appearance/useLocale";
import { useTheme } from "../appearance/useTheme";
import { useWallpaper } from "../appearance/useWallpaper";
import { useHapticPrefs } from "../haptics/useHapticPrefs";
import { trackRouteHistory } from "../navigation/routeHistory";
import { installScrollRestore } from "../scrollMemory/installScrollRestore";
import { endTaskPlacement } from "./bars/endTaskPlacement";
import { useAppLifecycle } from "./lifecycle/useAppLifecycle";
import { usePushNotifications } from "./push/usePushNotifications";
import { useNetwork } from "./useNetwork";

interface Layout {
  desktop: boolean;
  v2: boolean;
}

/**
 * What runs for as long as the shell stands, in this order. Each hook comes from its own feature's
 * folder; here stands only its call.
 */
export function useGlobalHooks({ v2 }: Layout): void {
  useTheme({ forceLight: v2 });
  useLocale();
  useDensity();
  useWallpaper();
  useHapticPrefs();
  useAppLifecycle();
  useNetwork();
  usePushNotifications();
  useAutoListStyle();
  useEffect(sweepRemovedItems, []);
  useEffect(expireTrash, []);
  useEffect(installScrollRestore, []);
  useEffect(trackRouteHistory, []);
  useEffect(endTaskPlacement, []);
}
