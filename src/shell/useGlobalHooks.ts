import { useEffect } from "react";
import { useAutoListStyle } from "../lists/autoListStyle";
import { sweepRemovedItems } from "../lists/removedItems";
import { expireTrash } from "../trash/trashOperations";
import { useDensity } from "./appearance/useDensity";
import { useLocale } from "./appearance/useLocale";
import { useTheme } from "./appearance/useTheme";
import { useWallpaper } from "./appearance/useWallpaper";
import { endTaskPlacement } from "./bars/endTaskPlacement";
import { useHapticPrefs } from "./haptics/useHapticPrefs";
import { useAppLifecycle } from "./lifecycle/useAppLifecycle";
import { trackRouteHistory } from "./navigation/routeHistory";
import { usePushNotifications } from "./push/usePushNotifications";
import { installScrollRestore } from "./scrollMemory/installScrollRestore";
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
