import { chooseFromGallery, takePhoto } from "../native/camera";
import { isNativeApp } from "../native/platform";
import { chooseFiles } from "../utils/chooseFiles";

export type ImageSource = "camera" | "gallery";

const maxImageSidePx = 1280;
const jpegQuality = 0.75;

/** Takes a photo or picks from the gallery. Returns downscaled JPEG data URLs. */
export async function pickImages(source: ImageSource): Promise<string[]> {
  const images: string[] = [];
  for (const file of await pickFiles(source)) images.push(await toJpeg(file));
  return images;
}

function pickFiles(source: ImageSource): Promise<Blob[]> {
  if (!isNativeApp()) {
    const capture = source === "camera" && { capture: "environment" };
    return chooseFiles({ accept: "image/*", multiple: true, ...capture });
  }
  return unlessCancelled(source === "camera" ? takePhoto() : chooseFromGallery());
}

/** The phone's camera and gallery reject when the user leaves them. */
export async function unlessCancelled(pictures: Promise<Blob[]>): Promise<Blob[]> {
  try {
    return await pictures;
  } catch (error) {
    if (error instanceof Error && /cancel/i.test(error.message)) return [];
    throw error;
  }
}

/** The image as a JPEG data URL, scaled down to the given longer side. */
export async function toJpeg(
  file: Blob,
  maxSidePx = maxImageSidePx,
  quality = jpegQuality,
): Promise<string> {
  const image = await decode(file);
  const { naturalWidth, naturalHeight } = image;
  const scale = Math.min(1, maxSidePx / Math.max(naturalWidth, naturalHeight));
  const canvas = document.createElement("canvas");
  canvas.width = Math.round(naturalWidth * scale);
  canvas.height = Math.round(naturalHeight * scale);
  const context = canvas.getContext("2d");
  if (!context) throw new Error("No canvas to draw on");
  // JPEG has no transparency, so transparent pixels would turn black.
  context.fillStyle = "#fff";
  context.fillRect(0, 0, canvas.width, canvas.height);
  context.drawImage(image, 0, 0, canvas.width, canvas.height);
  return canvas.toDataURL("image/jpeg", quality);
}

async function decode(file: Blob): Promise<HTMLImageElement> {
  const image = new Image();
  image.src = URL.createObjectURL(file);
  try {
    await image.decode();
    return image;
  } catch {
    throw new Error("Soubor není obrázek.");
  } finally {
    URL.revokeObjectURL(image.src);
  }
}
