import { act } from "react";
import { createRoot } from "react-dom/client";
import { expect, it, vi } from "vitest";
import { StarRating } from "./StarRating";

const place = document.createElement("div");
const root = createRoot(place);

it.each([
  { value: 3, shown: "★★★☆☆", selected: "★★★", checked: ["3 hvězdičky"] },
  { value: 5, shown: "★★★★★", selected: "★★★★★", checked: ["5 hvězdiček"] },
  { value: 0, shown: "☆☆☆☆☆", selected: "", checked: [] },
  { value: 6, shown: "☆☆☆☆☆", selected: "", checked: [] },
  { value: JSON.parse('"dobré"'), shown: "☆☆☆☆☆", selected: "", checked: [] },
])("shows $value as $shown", ({ value, shown, selected, checked }) => {
  act(() => root.render(<StarRating value={value} />));
  expect(place.textContent).toBe(shown);
  const marked = place.querySelectorAll('[aria-checked="true"]');
  expect([...marked].map((star) => star.getAttribute("aria-label"))).toEqual(checked);
  act(() => root.render(<StarRating value={value} readOnly selectedOnly />));
  expect(place.textContent).toBe(selected);
});

it("sets a rating, and clears it when the same star is tapped again", () => {
  const onChange = vi.fn();
  act(() => root.render(<StarRating value={3} onChange={onChange} />));
  for (const star of place.querySelectorAll("button")) act(() => star.click());
  expect(onChange.mock.calls.flat()).toEqual([1, 2, null, 4, 5]);
});
