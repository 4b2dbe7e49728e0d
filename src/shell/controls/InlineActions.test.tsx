import { act } from "react";
import { createRoot } from "react-dom/client";
import { beforeEach, expect, it, vi } from "vitest";
import { InlineActions } from "./InlineActions";

const place = document.createElement("div");
const onEdit = vi.fn();
const onOpenChange = vi.fn();
const actions = [{ key: "edit", label: "Upravit", icon: "✎", onClick: onEdit }];

beforeEach(() => {
  vi.useFakeTimers();
  vi.clearAllMocks();
  document.body.append(place);
  const root = createRoot(place);
  render = (props) =>
    act(() =>
      root.render(<InlineActions actions={actions} onOpenChange={onOpenChange} {...props} />),
    );
  render({});
  return () => {
    act(() => root.unmount());
    vi.useRealTimers();
  };
});

let render: (props: { alwaysOpen?: boolean }) => void;
const button = (label: string) =>
  place.querySelector<HTMLButtonElement>(`button[aria-label="${label}"]`);
const press = (label: string) => act(() => button(label)?.click());
const wait = (ms: number) => act(() => vi.advanceTimersByTime(ms));

it("closes after three seconds, but not while it has the keyboard focus", () => {
  press("Další akce");
  wait(2999);
  expect(button("Upravit")).toBeTruthy();
  wait(1);
  expect(button("Upravit")).toBeNull();
  expect(onOpenChange.mock.calls.flat()).toEqual([false, true, false]);

  button("Další akce")?.focus();
  press("Další akce");
  wait(60_000);
  button("Upravit")?.focus();
  wait(60_000);
  expect(document.activeElement).toBe(button("Upravit"));
  button("Upravit")?.blur();
  wait(3000);
  expect(button("Upravit")).toBeNull();
});

it("closes and returns the focus to the toggle before it runs an action", () => {
  press("Další akce");
  button("Upravit")?.focus();
  press("Upravit");
  expect(onEdit).toHaveBeenCalledOnce();
  expect(button("Skrýt akce")).toBeNull();
  expect(document.activeElement).toBe(button("Další akce"));
});

it("stays open without a toggle when asked to", () => {
  render({ alwaysOpen: true });
  wait(10_000);
  press("Upravit");
  expect(button("Upravit")).toBeTruthy();
  expect(place.querySelectorAll("button")).toHaveLength(1);
});
