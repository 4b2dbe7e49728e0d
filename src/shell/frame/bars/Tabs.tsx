import { basketId } from "../../../state/listConstants";
import { useSettings } from "../../../state/useSettings";
import { useHaptics } from "../../haptics/useHaptics";
import { bottomNavIcons, HomeIcon } from "../../icons";
import type { PageContext } from "../../navigation/pageContext";
import { useNavigation } from "../../navigation/useNavigation";
import {
  bottomNavModules,
  communityTabId,
  splitBottomNavModules,
} from "../../routes/bottomNavModules";

/** Home, then the user's chosen modules on both sides of the community tab. */
export function Tabs({ page: { path, list } }: { page: PageContext }) {
  const { prefs } = useSettings();
  const { impact } = useHaptics();
  const { tab } = useNavigation();
  const { left, right } = splitBottomNavModules(prefs);
  const modules = [...left, communityTabId, ...right].map((id) => ({
    ...bottomNavModules[id],
    Icon: bottomNavIcons[id],
  }));
  const home = { id: "home" as const, path: "/", label: "Domů", Icon: HomeIcon };

  return [home, ...modules].map(({ id, path: target, label, Icon }) => {
    const isActive = path === target || (id === "basket" && list?.listId === basketId);
    return (
      <button
        key={id}
        type="button"
        className={isActive ? "nav-item is-active" : "nav-item"}
        aria-current={isActive ? "page" : undefined}
        onClick={() => {
          impact();
          tab(id);
        }}
      >
        <Icon className="nav-icon" />
        {label}
      </button>
    );
  });
}
