import type { PictureName } from "./pictureNames";
import "./Picture.css";

/** A decorative image, with fixed dimensions to avoid layout shift. */
export function Picture({ name, className }: { name: PictureName; className: string }) {
  return (
    <img
      src={`${import.meta.env.PICTURES}/${name}.svg`}
      className={`picture ${className}`}
      width={32}
      height={32}
      alt=""
      aria-hidden
    />
  );
}
