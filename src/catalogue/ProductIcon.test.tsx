/*
 * Checks the order of fallbacks in both icon components by rendering each case to static markup
 * and reading back either the picture's name or the text.
 */
import { renderToStaticMarkup } from "react-dom/server";
import { expect, it } from "vitest";
import { CategoryIcon } from "./CategoryIcon";
import { ProductIcon } from "./ProductIcon";

/**
 * Hidden on purpose: the same category shows that CategoryIcon obeys the flag and that ProductIcon
 * overrides it.
 */
const bread = { iconName: "bread", hideIcon: true };
const pizza = { iconName: "unknown", emoji: "🍕" };

// The last column is the picture's file name without its extension, or else the text. "Mléko" has
// a picture of its own and beats the category; "Xyz" has none and falls back to bread.
it.each([
  ["nothing for a hidden icon", () => <CategoryIcon category={bread} />, ""],
  ["a hidden icon on demand", () => <CategoryIcon category={bread} ignoreHidden />, "bread"],
  ["the emoji for an unknown picture", () => <CategoryIcon category={pizza} />, "🍕"],
  ["an empty emoji as it is", () => <CategoryIcon category={{ emoji: "" }} />, ""],
  ["a box without any icon", () => <CategoryIcon />, "📦"],
  ["an item by its name", () => <ProductIcon name="Mléko" category={bread} />, "glass-of-milk"],
  ["an item by its category", () => <ProductIcon name="Xyz" category={bread} />, "bread"],
])("shows %s", (_, icon, shown) => {
  const place = document.createElement("div");
  place.innerHTML = renderToStaticMarkup(icon());
  // A source ending in /glass-of-milk.svg gives "glass-of-milk". Without an image the result is
  // undefined, and the text is compared instead.
  const picture = /([a-z-]+)\.svg$/.exec(place.querySelector("img")?.src ?? "")?.[1];
  expect(picture ?? place.textContent).toBe(shown);
});
