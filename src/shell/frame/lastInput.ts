const types = ["keydown", "pointerdown"] as const;

let last: (typeof types)[number] | undefined;
for (const type of types) {
  const note = () => {
    last = type;
  };
  addEventListener(type, note, { capture: true, passive: true });
}

/** Whether the user has last pressed a key or the pointer. */
export const lastInput = () => last;
