import { BrandMark } from "./BrandMark";
import "./BrandName.css";

/** The app's mark and name on one line. */
export function BrandName({ idPrefix }: { idPrefix: string }) {
  return (
    <p className="brand-name">
      <BrandMark className="brand-name__mark" idPrefix={idPrefix} />
      Zelvio
    </p>
  );
}
