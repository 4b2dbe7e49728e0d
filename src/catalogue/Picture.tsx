import type { PictureName } from "./pictureNames";
import "./Picture.css";

/** A picture beside the name of what it shows. Its size is known before it has loaded. */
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
