/*
 * Lays out the icon registry and the product pictures in one wrapping grid, each captioned with
 * its name. The name is also the React key, so it must be unique across both lists together.
 */
import { Picture } from "../../../../src/catalogue/Picture";
import { iconRegistryNames, productPictureNames } from "../../../../src/catalogue/pictureNames";
import { RigPage } from "../../RigPage";

/** Every picture of the catalogue with its name. */
export default function CategoriesPage() {
  return (
    <RigPage title="Obrázky">
      <div style={{ display: "flex", flexWrap: "wrap" }}>
        {[...iconRegistryNames, ...productPictureNames].map((name) => (
          <figure key={name} style={{ width: 100, margin: 4 }}>
            <Picture name={name} className="emoji" />
            <figcaption>{name}</figcaption>
          </figure>
        ))}
      </div>
    </RigPage>
  );
}
