import { takePhoto } from "../../native/camera";
import { isNativeApp } from "../../native/platform";
import { toJpeg, unlessCancelled } from "../../photos/imagePicker";
import type { PickedFile } from "../../sync/calls/dictation";
import { blobToBase64 } from "../../utils/blobToBase64";
import { chooseFiles } from "../../utils/chooseFiles";

export type ScanSource = "camera" | "file";

// Larger and sharper than an item's photo: the small print of a receipt has to stay legible.
const maxSidePx = 1600;
const jpegQuality = 0.9;

/** Lets the user photograph a document, or choose an image or PDF. Null when they cancel. */
export async function pickDocument(source: ScanSource): Promise<PickedFile | null> {
  const camera = source === "camera";
  const [file] = await (camera && isNativeApp()
    ? unlessCancelled(takePhoto())
    : chooseFiles({
        accept: "image/*,application/pdf,.pdf",
        ...(camera && { capture: "environment" }),
      }));
  if (!file) return null;
  if (isPdf(file)) return { fileBase64: await blobToBase64(file), mediaType: "application/pdf" };
  try {
    const dataUrl = await toJpeg(file, maxSidePx, jpegQuality);
    return { fileBase64: dataUrl.slice(dataUrl.indexOf(",") + 1), mediaType: "image/jpeg" };
  } catch {
    // The server may read a format that this browser can't, such as HEIC.
    return { fileBase64: await blobToBase64(file), mediaType: file.type || "image/jpeg" };
  }
}

const isPdf = (file: Blob) =>
  /pdf/i.test(file.type) || (file instanceof File && /\.pdf$/i.test(file.name));
