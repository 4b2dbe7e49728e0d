import { type FilterStep, filterPixels } from "./colorFilters";

/** The side of the editor's preview in CSS pixels. */
export const photoCropViewSize = 280;
const photoOutputSize = 320;

const preset = (id: string, name: string, steps: Partial<Record<FilterStep[0], number>>) => ({
  id,
  name,
  steps: Object.entries(steps) as FilterStep[],
});

/** The steps run in the order given. */
export const photoFilters = [
  preset("none", "Origo", {}),
  preset("mono", "Mono", { grayscale: 1, contrast: 1.05 }),
  preset("sepia", "Sépie", { sepia: 0.85, saturate: 1.05 }),
  preset("warm", "Teplý", { sepia: 0.2, saturate: 1.3, "hue-rotate": -12, contrast: 1.05 }),
  preset("cool", "Chladný", { saturate: 1.15, "hue-rotate": 18, brightness: 1.02 }),
  preset("vivid", "Živý", { saturate: 1.7, contrast: 1.15 }),
  preset("vintage", "Vintage", { sepia: 0.35, contrast: 0.9, saturate: 0.85, brightness: 1.05 }),
  preset("punch", "Punch", { contrast: 1.4, saturate: 1.5, brightness: 1.02 }),
  preset("cold", "Mráz", { "hue-rotate": 180, saturate: 0.95, brightness: 0.95, contrast: 1.1 }),
  preset("noir", "Noir", { grayscale: 1, contrast: 1.4, brightness: 0.85 }),
];

/** `dx` and `dy` move the photo, in pixels of the preview. */
export const noEdits = { zoom: 1, dx: 0, dy: 0, brightness: 1, saturate: 1, filter: "none" };
type PhotoEdits = typeof noEdits;

export function filterChain({ brightness, saturate, filter }: PhotoEdits): FilterStep[] {
  const steps = photoFilters.find(({ id }) => id === filter)?.steps ?? [];
  return [["brightness", brightness], ["saturate", saturate], ...steps];
}

/** The square of a photo, in its own pixels, that the preview shows. */
export function cropSquare(width: number, height: number, { zoom, dx, dy }: PhotoEdits) {
  const side = Math.min(width, height) / zoom;
  const pixelsPerViewPixel = side / photoCropViewSize;
  return {
    left: (width - side) / 2 - dx * pixelsPerViewPixel,
    top: (height - side) / 2 - dy * pixelsPerViewPixel,
    side,
  };
}

/** The centre square of the current frame, unscaled, as a JPEG data URL. */
export function takeShot(video: HTMLVideoElement): string {
  const crop = cropSquare(video.videoWidth, video.videoHeight, noEdits);
  return squareCanvas(video, crop, crop.side, []).toDataURL("image/jpeg", 0.92);
}

/** The edited shot as a JPEG data URL of avatar size. */
export function renderAvatar(shot: HTMLImageElement, edits: PhotoEdits): string {
  const crop = cropSquare(shot.naturalWidth, shot.naturalHeight, edits);
  return squareCanvas(shot, crop, photoOutputSize, filterChain(edits)).toDataURL("image/jpeg", 0.9);
}

function squareCanvas(
  source: CanvasImageSource,
  { left, top, side }: ReturnType<typeof cropSquare>,
  size: number,
  steps: readonly FilterStep[],
): HTMLCanvasElement {
  const canvas = Object.assign(document.createElement("canvas"), { width: size, height: size });
  const context = canvas.getContext("2d");
  if (!context) throw new Error("No 2D canvas context");
  context.drawImage(source, left, top, side, side, 0, 0, size, size);
  if (steps.length) {
    const image = context.getImageData(0, 0, size, size);
    filterPixels(image.data, steps);
    context.putImageData(image, 0, 0);
  }
  return canvas;
}
