import { iconRegistryNames, productPictureNames } from "../src/catalogue/pictureNames";
import { expect, test } from "./app";

test("draws every picture of the catalogue", async ({ app, page }) => {
  await app.open({ rig: true, at: "/categories" });
  const drawn = () => [...document.images].filter((image) => image.naturalWidth > 0).length;
  await expect
    .poll(() => page.evaluate(drawn))
    .toBe(iconRegistryNames.length + productPictureNames.length);
});
