import { useEffect, useState } from "react";
import { showToast } from "../../state/toast";
import { apiErrorText } from "../../sync/apiErrors";
import { getMyUserName, type UserNameState, updateMyUserName } from "../../sync/calls/account";
import { cancellableThen } from "../../utils/cancellableThen";
import { validateUserName } from "./userName";

/** The community user name as a form field. It lives on the server only. */
export function useUserName(signedIn: boolean) {
  const [saved, setSaved] = useState<UserNameState>({ userName: "", isLocked: false });
  // Null while untouched, so that a late reply fills the input but never replaces typed text.
  const [typed, setTyped] = useState<string | null>(null);
  const value = saved.isLocked ? saved.userName : (typed ?? saved.userName);

  useEffect(() => {
    if (signedIn) return cancellableThen(getMyUserName(), setSaved);
  }, [signedIn]);

  const name = value.trim();
  const isChanged = signedIn && name !== saved.userName.trim();

  /** Sends a changed name. False, after a toast, when it was refused. */
  const save = async (): Promise<boolean> => {
    if (!isChanged) return true;
    const problem = validateUserName(name);
    if (problem) {
      showToast(problem);
      return false;
    }
    try {
      setSaved(await updateMyUserName(name));
      return true;
    } catch (error) {
      showToast(apiErrorText(error, navigator.onLine));
      return false;
    }
  };

  return { value, setValue: setTyped, isLocked: saved.isLocked, isChanged, save };
}
