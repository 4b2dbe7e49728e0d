import { iconRegistryNames, productPictureNames } from "../src/catalogue/pictureNames";
import { expect, test } from "./app";

test("loads every icon of the catalogue", async ({ app, page }) => {
  await app.open({ at: "/categories" });
  const shown = await page.locator("img.picture").first().getAttribute("src");
  const broken = await page.evaluate(
    async ({ sibling, names }) => {
      const failures = names.map((name) => {
        const image = new Image();
        image.src = new URL(`${name}.svg`, sibling).href;
        return image.decode().then(
          () => [],
          () => [name],
        );
      });
      return (await Promise.all(failures)).flat();
    },
    {
      sibling: new URL(shown ?? "", page.url()).href,
      names: [...iconRegistryNames, ...productPictureNames],
    },
  );
  expect(broken).toEqual([]);
});
