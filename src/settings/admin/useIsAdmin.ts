import { atom, useAtom } from "jotai";
import { useEffect } from "react";
import { useAppState } from "../../state/useAppState";
import { getAdminAccess } from "../../sync/calls/admin";
import { cancellableThen } from "../../utils/cancellableThen";

/** Null until the server has answered. */
const isAdminAtom = atom<boolean | null>(null);

let check: Promise<boolean> | undefined;

/** Asks once for the app's run; a failed request is asked again next time. */
function checkAdminAccess(): Promise<boolean> {
  check ??= getAdminAccess().catch(() => {
    check = undefined;
    return false;
  });
  return check;
}

export function useIsAdmin() {
  const [access, setAccess] = useAtom(isAdminAtom);
  const logged = useAppState(({ auth }) => auth.mode === "logged");
  useEffect(() => {
    if (!logged) {
      check = undefined;
      setAccess(false);
      return;
    }
    return cancellableThen(checkAdminAccess(), setAccess);
  }, [logged, setAccess]);
  return { isAdmin: access === true, isChecking: access === null };
}
