import { renderToStaticMarkup } from "react-dom/server";
import { expect, it } from "vitest";
import { ListIcon } from "./ListIcon";

it.each([
  [{ list: { emoji: "🍎" } }, /^🍎$/],
  [{ list: { emoji: "🍎" }, emoji: "🎂" }, /^🎂$/],
  [{ list: { emoji: "🛒" } }, /class="[^"]*cart-basket/],
  [{ list: { emoji: "🧺" } }, /class="[^"]*cart-basket/],
  [{ list: {} }, /class="[^"]*cart-basket/],
  [{ list: { emoji: "🍎", source: "explorer" } }, /class="cart-compass"/],
])("renders %o", (props, markup) => {
  expect(renderToStaticMarkup(<ListIcon {...props} />)).toMatch(markup);
});
