import { useLayoutEffect } from "react";

const maxBlurPx = 30;
const blurStrengthPercent = 85;
const blurScalePercent = 20;

/** Sets the blur variables of the glass theme. */
export function useWallpaper(): void {
  useLayoutEffect(() => {
    const { style } = document.documentElement;
    style.setProperty("--blur-user-scale", String(blurScalePercent / 100));
    style.setProperty("--wallpaper-blur", `${(maxBlurPx * blurStrengthPercent) / 100}px`);
    style.setProperty("--wallpaper-user-layer", "block");
  }, []);
}
