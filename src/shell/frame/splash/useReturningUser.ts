import { atom, useAtomValue } from "jotai";
import { useState, useSyncExternalStore } from "react";
import { getSandboxOwner, subscribeSandboxOwner } from "../../../auth/sandboxOwner";
import { authSubjectAtom, isSessionVerified } from "../../../auth/session";
import { isNativeAndroid } from "../../../native/platform";
import { appStateAtom } from "../../../state/appState";

/** The signed-in user, once their local data has been uploaded. */
const settledSubjectAtom = atom((get) => {
  const { auth, migrationDone } = get(appStateAtom);
  return migrationDone && auth.mode === "logged" ? auth.user?.sub : undefined;
});

/** Whether the device holds this user's data, which can render without waiting for the server. */
export function useReturningUser(): boolean {
  const subject = useAtomValue(settledSubjectAtom);
  const tokenSubject = useAtomValue(authSubjectAtom);
  const owner = useSyncExternalStore(subscribeSandboxOwner, getSandboxOwner);
  const [firstOwner] = useState(owner);
  if (!isNativeAndroid() || !subject) return false;
  return (
    subject === firstOwner &&
    subject === owner &&
    (tokenSubject ? tokenSubject === subject : isSessionVerified(subject))
  );
}
