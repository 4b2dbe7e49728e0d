import { act, useRef } from "react";
import { createRoot } from "react-dom/client";
import { expect, it } from "vitest";
import { useCardFocus } from "./useCardFocus";

function Card({ subject }: { subject: string }) {
  const card = useRef<HTMLDivElement>(null);
  useCardFocus(card, subject);
  return (
    <div ref={card} role="dialog" tabIndex={-1}>
      <button type="button">Upravit</button>
    </div>
  );
}

it("closes after one of its own buttons has selected another place", () => {
  const container = document.body.appendChild(document.createElement("main"));
  const root = createRoot(container);
  act(() => root.render(<Card subject="point" />));
  const edit = container.querySelector("button");
  edit?.focus();
  act(() => root.render(<Card subject="saved place" />));
  expect(document.activeElement).toBe(edit);
  act(() => root.render(null));
  expect(container.childElementCount).toBe(0);
});
