/*
 * The colour functions of CSS `filter`, for the preview and for raw pixels. Safari ignores the
 * `filter` of a canvas, so the saved avatar is computed here, by the matrices of the standard.
 */

type FilterName = "brightness" | "contrast" | "grayscale" | "hue-rotate" | "saturate" | "sepia";

/** The amount of "hue-rotate" is in degrees. */
export type FilterStep = readonly [name: FilterName, amount: number];

export function cssFilter(steps: readonly FilterStep[]): string {
  return steps
    .map(([name, amount]) => `${name}(${amount}${name === "hue-rotate" ? "deg" : ""})`)
    .join(" ");
}

type Rgb = readonly [number, number, number];

const luma = ([r, g, b]: Rgb) => 0.213 * r + 0.715 * g + 0.072 * b;
const gray = (color: Rgb): Rgb => [luma(color), luma(color), luma(color)];

const sepia = ([r, g, b]: Rgb): Rgb => [
  0.393 * r + 0.769 * g + 0.189 * b,
  0.349 * r + 0.686 * g + 0.168 * b,
  0.272 * r + 0.534 * g + 0.131 * b,
];

/** Extrapolates for an amount outside 0 to 1. */
const mix = (from: Rgb, to: Rgb, amount: number): Rgb => [
  from[0] + (to[0] - from[0]) * amount,
  from[1] + (to[1] - from[1]) * amount,
  from[2] + (to[2] - from[2]) * amount,
];

function rotateHue(color: Rgb, degrees: number): Rgb {
  const angle = (degrees * Math.PI) / 180;
  const sin = Math.sin(angle);
  const [r, g, b] = color;
  const base = mix(gray(color), color, Math.cos(angle));
  return [
    base[0] + sin * (-0.213 * r - 0.715 * g + 0.928 * b),
    base[1] + sin * (0.143 * r + 0.14 * g - 0.283 * b),
    base[2] + sin * (-0.787 * r + 0.715 * g + 0.072 * b),
  ];
}

const filters: Record<FilterName, (color: Rgb, amount: number) => Rgb> = {
  brightness: (color, amount) => mix([0, 0, 0], color, amount),
  contrast: (color, amount) => mix([127.5, 127.5, 127.5], color, amount),
  grayscale: (color, amount) => mix(color, gray(color), amount),
  "hue-rotate": rotateHue,
  saturate: (color, amount) => mix(gray(color), color, amount),
  sepia: (color, amount) => mix(color, sepia(color), amount),
};

/** Filters RGBA pixels in place. The array clamps after each step, as CSS does. */
export function filterPixels(pixels: Uint8ClampedArray, steps: readonly FilterStep[]): void {
  for (const [name, amount] of steps) {
    for (let at = 0; at < pixels.length; at += 4) {
      const color = [pixels[at] ?? 0, pixels[at + 1] ?? 0, pixels[at + 2] ?? 0] as const;
      pixels.set(filters[name](color, amount), at);
    }
  }
}
