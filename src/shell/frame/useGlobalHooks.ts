import { useEffect } from "react";
import { sweepRemovedItems } from "../../lists/removedItems";
import { useDensity } from "../appearance/useDensity";
import { useLocale } from "../appearance/useLocale";
import { useTheme } from "../appearance/useTheme";
import { useWallpaper } from "../appearance/useWallpaper";
import { useHapticPrefs } from "../haptics/useHapticPrefs";
import { trackRouteHistory } from "../navigation/routeHistory";
import { installScrollRestore } from "../scrollMemory/installScrollRestore";
import { endTaskPlacement } from "./bars/endTaskPlacement";
import { useAppLifecycle } from "./lifecycle/useAppLifecycle";
import { useNetwork } from "./useNetwork";

/** The global hooks that the first page needs, in order. The others are in `Background`. */
export function useGlobalHooks(v2: boolean): void {
  useTheme({ forceLight: v2 });
  useLocale();
  useDensity();
  useWallpaper();
  useHapticPrefs();
  useAppLifecycle();
  useNetwork();
  useEffect(sweepRemovedItems, []);
  useEffect(installScrollRestore, []);
  useEffect(trackRouteHistory, []);
  useEffect(endTaskPlacement, []);
}
