/** The side of the editor's preview in CSS pixels. */
export const photoCropViewSize = 280;
const photoOutputSize = 320;

export const photoFilters = [
  { id: "none", name: "Origo", steps: "" },
  { id: "mono", name: "Mono", steps: "grayscale(1) contrast(1.05)" },
  { id: "sepia", name: "Sépie", steps: "sepia(0.85) saturate(1.05)" },
  {
    id: "warm",
    name: "Teplý",
    steps: "sepia(0.2) saturate(1.3) hue-rotate(-12deg) contrast(1.05)",
  },
  { id: "cool", name: "Chladný", steps: "saturate(1.15) hue-rotate(18deg) brightness(1.02)" },
  { id: "vivid", name: "Živý", steps: "saturate(1.7) contrast(1.15)" },
  {
    id: "vintage",
    name: "Vintage",
    steps: "sepia(0.35) contrast(0.9) saturate(0.85) brightness(1.05)",
  },
  { id: "punch", name: "Punch", steps: "contrast(1.4) saturate(1.5) brightness(1.02)" },
  {
    id: "cold",
    name: "Mráz",
    steps: "hue-rotate(180deg) saturate(0.95) brightness(0.95) contrast(1.1)",
  },
  { id: "noir", name: "Noir", steps: "grayscale(1) contrast(1.4) brightness(0.85)" },
];

/** `dx` and `dy` move the picture, in pixels of the preview. */
export const noEdits = { zoom: 1, dx: 0, dy: 0, brightness: 1, saturate: 1, filter: "none" };
type PhotoEdits = typeof noEdits;

export function filterChain({ brightness, saturate, filter }: PhotoEdits): string {
  const steps = photoFilters.find(({ id }) => id === filter)?.steps ?? "";
  return `brightness(${brightness}) saturate(${saturate}) ${steps}`;
}

/** The square of a picture, in its own pixels, that the preview shows. */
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
  return squareCanvas(video, crop, crop.side, "none").toDataURL("image/jpeg", 0.92);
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
  filter: string,
): HTMLCanvasElement {
  const canvas = Object.assign(document.createElement("canvas"), { width: size, height: size });
  const context = canvas.getContext("2d");
  if (!context) throw new Error("No 2D canvas context");
  context.filter = filter;
  context.drawImage(source, left, top, side, side, 0, 0, size, size);
  return canvas;
}
