import { type PrimitiveAtom, useAtom } from "jotai";
import { useEffect } from "react";

/** Forces the atom to the value while the condition holds. */
export function useForcedAtomValue<Value>(
  atom: PrimitiveAtom<Value>,
  value: Value,
  holds: boolean,
): void {
  const [current, setCurrent] = useAtom(atom);
  useEffect(() => {
    if (holds && current !== value) setCurrent(value);
  }, [holds, current, value, setCurrent]);
}
