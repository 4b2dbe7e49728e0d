import type { CSSProperties } from "react";
import { defaultListColor } from "./listConstants";
import type { ColorValue } from "./types";

interface PaletteColor {
  value: ColorValue;
  label: string;
}

/** The colours offered for lists, recipes and items, in the order of the swatches. */
export const colorPalette: readonly PaletteColor[] = [
  { value: "#D64545", label: "Červená" },
  { value: "#A8452E", label: "Cihlová" },
  { value: "#E8786B", label: "Korálová" },
  { value: 1, label: "Broskvová" },
  { value: "#E8853F", label: "Oranžová" },
  { value: "#A8763F", label: "Bronzová" },
  { value: "#B89070", label: "Kakaová" },
  { value: "#D4CCA8", label: "Písková" },
  { value: "#D9B82E", label: "Zlatá" },
  { value: "#E8C55C", label: "Citronová" },
  { value: "#89964A", label: "Olivová" },
  { value: "#B8D94F", label: "Limetková" },
  { value: "#8CBF6A", label: "Zelená" },
  { value: "#4FB07A", label: "Smaragdová" },
  { value: 2, label: "Mintová" },
  { value: "#45BFB2", label: "Tyrkysová" },
  { value: "#3F8C99", label: "Petrolejová" },
  { value: "#5FBFE8", label: "Nebeská" },
  { value: 4, label: "Modrá" },
  { value: "#5B8DD9", label: "Indigová" },
  { value: "#42618F", label: "Námořnická" },
  { value: 3, label: "Levandulová" },
  { value: "#8A5CC2", label: "Ostružinová" },
  { value: "#B06BD9", label: "Fialová" },
  { value: "#D14FC2", label: "Purpurová" },
  { value: "#D44A8C", label: "Malinová" },
  { value: "#E87FA8", label: "Růžová" },
  { value: "#A34763", label: "Vínová" },
  { value: "#93A0B5", label: "Šedá" },
  { value: "#6B7280", label: "Antracitová" },
];

/** A colour's label. One outside the palette gets `otherLabel`, or else its hex value. */
export function colorLabel(value: ColorValue | null, otherLabel?: string): string {
  if (value === null) return "Bez barvy";
  const known = colorPalette.find((color) => color.value === value);
  return known?.label ?? otherLabel ?? (typeof value === "string" ? value : "Barva");
}

const legacyColorHex = new Map([
  [1, "#F5B090"],
  [2, "#7FCBBF"],
  [3, "#B5A3DE"],
  [4, "#9DC9DE"],
]);

export function isHexColor(value: unknown): value is string {
  return typeof value === "string" && /^#[0-9a-f]{6}$/i.test(value);
}

type StoredColor = ColorValue | null | undefined;

/** An item's optional colour; an invalid value counts as none. */
export function normalizeDtoColor(value: StoredColor): ColorValue | null {
  if (isHexColor(value)) return value;
  const legacy = Number(value);
  return legacyColorHex.has(legacy) ? legacy : null;
}

/** The colour of a list or recipe, which always has one. */
export function normalizeColorValue(value: StoredColor): ColorValue {
  return normalizeDtoColor(value) ?? defaultListColor;
}

/**
 * Unused, kept as API: the grey of new lists and recipes.
 * @public
 */
export function newListColor(): string {
  return defaultListColor;
}

/** The CSS class that, with `colorVars`, gives a card the colour's fill in every theme. */
export function colorClass(value: StoredColor): string {
  const color = normalizeColorValue(value);
  return typeof color === "number" ? `color-${color}` : "color-custom";
}

export function colorHex(value: StoredColor): string {
  return isHexColor(value) ? value : (legacyColorHex.get(Number(value)) ?? defaultListColor);
}

type Channels = [red: number, green: number, blue: number];

const white: Channels = [255, 255, 255];
const black: Channels = [0, 0, 0];
const glassLavender: Channels = [196, 195, 232];

function channels(hex: string): Channels {
  const rgb = Number.parseInt(hex.slice(1), 16);
  return [rgb >> 16, (rgb >> 8) & 255, rgb & 255];
}

/** Black or white, whichever has more contrast with the colour. */
export function contrastTextColor(value: StoredColor): "#000" | "#fff" {
  if (!isHexColor(value)) return "#fff";
  const [red, green, blue] = channels(value);
  const luminance = 0.2126 * linear(red) + 0.7152 * linear(green) + 0.0722 * linear(blue);
  return (luminance + 0.05) / 0.05 >= 1.05 / (luminance + 0.05) ? "#000" : "#fff";
}

function linear(channel: number): number {
  const share = channel / 255;
  return share <= 0.03928 ? share / 12.92 : ((share + 0.055) / 1.055) ** 2.4;
}

/** Custom properties for a card's gradients. The legacy palette defines its own in CSS. */
export function colorVars(value: StoredColor): CSSProperties | undefined {
  const hex = normalizeColorValue(value);
  if (typeof hex === "number") return undefined;
  const color = channels(hex);
  const glass = mix(color, white, 0.7);
  return {
    "--lc-soft": toHex(mix(color, white, 0.25)),
    "--lc-base": toHex(mix(color, white, 0.55)),
    "--lc-deep": toHex(mix(color, white, 0.75)),
    "--lc-dark-soft": toHex(mix(color, black, 0.38)),
    "--lc-dark-deep": toHex(mix(color, black, 0.57)),
    "--lc-glass": toRgba(glass, 0.92),
    "--lc-glass-mid": toRgba(mix(glass, glassLavender, 0.45), 0.86),
    "--lc-glass-hero": toRgba(glass, 0.22),
    "--lc-tint": toRgba(mix(color, white, 0.78), 0.85),
  };
}

function mix([r, g, b]: Channels, [r2, g2, b2]: Channels, share: number): Channels {
  const part = (own: number, other: number) => own * share + other * (1 - share);
  return [part(r, r2), part(g, g2), part(b, b2)];
}

function toHex(color: Channels): string {
  return `#${color.map((channel) => Math.round(channel).toString(16).padStart(2, "0")).join("")}`;
}

function toRgba(color: Channels, alpha: number): string {
  return `rgba(${[...color.map(Math.round), alpha].join(", ")})`;
}
