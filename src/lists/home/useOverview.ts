import { useAuth } from "../../auth/useAuth";
import { useSettings } from "../../state/useSettings";
import { useLists } from "../useLists";
import { greetingAt } from "./greeting";
import { listsOverview } from "./overview";

/** The data shared by both desktop home pages. */
export function useOverview(othersShown: number) {
  const { lists, activeList, basketList } = useLists();
  const { prefs } = useSettings();
  const [firstName] = (useAuth().auth.user?.name ?? "").split(/\s/);
  const greeting = greetingAt();
  return {
    ...listsOverview(lists, activeList, prefs, othersShown),
    hello: firstName ? `${greeting}, ${firstName}` : greeting,
    lists,
    basketList,
  };
}
