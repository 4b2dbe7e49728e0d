import type { KeyboardEvent } from "react";

const steps: Record<string, number> = { ArrowLeft: -1, ArrowUp: -1, ArrowRight: 1, ArrowDown: 1 };

/**
 * `onKeyDown` of a tablist or radiogroup: arrows, Home and End focus another choice, which is
 * returned. Only the selected choice should have `tabIndex` 0.
 */
export function focusByArrowKeys(event: KeyboardEvent<HTMLElement>): HTMLElement | undefined {
  if (event.altKey || event.ctrlKey || event.metaKey) return;
  const choices = [
    ...event.currentTarget.querySelectorAll<HTMLElement>(":is([role=tab], [role=radio]):enabled"),
  ];
  const from = choices.indexOf(event.target as HTMLElement);
  const step = steps[event.key];
  const to = step ? (from + step) % choices.length : { Home: 0, End: -1 }[event.key];
  if (from < 0 || to === undefined) return;
  event.preventDefault();
  const choice = choices.at(to);
  choice?.focus();
  return choice;
}

/** Like `focusByArrowKeys`, but also clicks the choice. */
export function selectByArrowKeys(event: KeyboardEvent<HTMLElement>): void {
  const choice = focusByArrowKeys(event);
  if (!choice?.matches("[aria-selected=true], [aria-checked=true]")) choice?.click();
}
