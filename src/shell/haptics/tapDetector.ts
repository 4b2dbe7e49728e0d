const tapSlopPx = 8;
const tapClickSuppressMs = 400;

const tappable = `:is(
  button, .button, [role="button"], [role="switch"], [role="checkbox"], [role="radio"],
  input:is([type="checkbox"], [type="radio"], [type="button"], [type="submit"], [type="reset"])
):not(:disabled, .disabled, [aria-disabled="true"])`;

/** The nearest enabled button-like element, if any. */
export function tappableAncestor(target: EventTarget | null): Element | null {
  const element = target instanceof Element ? target : null;
  const parent = target instanceof Node ? target.parentElement : null;
  return (element ?? parent)?.closest(tappable) ?? null;
}

let installed = false;

/** Calls back for every real tap on a control, whether by finger, mouse or keyboard. */
export function installTapDetector(onTap: () => void): void {
  if (installed || typeof document === "undefined") return;
  installed = true;
  let press: { pointer: number; x: number; y: number; control: Element } | null = null;
  let clicksCountFrom = 0;

  const listen = <Type extends "pointerdown" | "pointerup" | "pointercancel" | "click">(
    type: Type,
    listener: (event: DocumentEventMap[Type]) => void,
  ) => document.addEventListener(type, listener, { capture: true, passive: true });

  listen("pointerdown", (event) => {
    if (!event.isTrusted || event.button !== 0) return;
    const control = tappableAncestor(event.target);
    press = control && {
      pointer: event.pointerId,
      x: event.clientX,
      y: event.clientY,
      control,
    };
  });

  const release = (event: PointerEvent) => {
    if (event.pointerId !== press?.pointer) return;
    const { x, y, control } = press;
    press = null;
    // The click that follows belongs to the same tap.
    clicksCountFrom = performance.now() + tapClickSuppressMs;
    if (event.type === "pointercancel") return;
    const slipped = Math.hypot(event.clientX - x, event.clientY - y) > tapSlopPx;
    if (!slipped && tappableAncestor(event.target) === control) onTap();
  };
  listen("pointerup", release);
  listen("pointercancel", release);

  listen("click", (event) => {
    if (!event.isTrusted || event.button !== 0 || performance.now() < clicksCountFrom) return;
    if (tappableAncestor(event.target)) onTap();
  });
}
