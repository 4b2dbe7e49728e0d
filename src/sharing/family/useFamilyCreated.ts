import { useEffect, useEffectEvent } from "react";
import type { Family } from "../../sync/calls/families";

const familyCreatedEvent = "zelvio-family-created";

/** Tells the family page under the sheet of a new family; null when the reply had none. */
export function publishFamilyCreated(family: Family | null = null): void {
  dispatchEvent(new CustomEvent(familyCreatedEvent, { detail: family }));
}

export function useFamilyCreated(callback: (family: Family | null) => void): void {
  const onCreated = useEffectEvent(callback);
  useEffect(() => {
    const listener = (event: Event) => onCreated((event as CustomEvent<Family>).detail ?? null);
    addEventListener(familyCreatedEvent, listener);
    return () => removeEventListener(familyCreatedEvent, listener);
  }, []);
}
