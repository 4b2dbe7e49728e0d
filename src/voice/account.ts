import { atom } from "jotai";
import { appStateAtom, appStore } from "../state/appState";

/** Changes when somebody signs in or out. */
export const accountAtom = atom((get) => {
  const { mode, user } = get(appStateAtom).auth;
  return mode === "logged" ? `user:${user?.sub ?? ""}` : mode;
});

/** Rejects if the user has changed while the request ran, so that no reply lands in another account. */
export async function forSameAccount<Reply>(request: Promise<Reply>): Promise<Reply> {
  const account = appStore.get(accountAtom);
  const reply = await request;
  if (appStore.get(accountAtom) !== account) throw new Error("The signed-in user has changed");
  return reply;
}
