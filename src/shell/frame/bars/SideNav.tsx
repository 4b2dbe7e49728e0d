import { useSetAtom } from "jotai";
import type { ReactNode } from "react";
import { ListIcon } from "../../../lists/parts/ListIcon";
import { searchOpenAtom } from "../../../search/searchOpenAtom";
import { revealElement } from "../../../utils/revealElement";
import { Avatar } from "../../controls/Avatar";
import { useHaptics } from "../../haptics/useHaptics";
import {
  ChevronDownIcon,
  WhatsHereIcon as HelpIcon,
  PenIcon,
  SearchLineIcon,
  sideNavIcons,
} from "../../icons";
import { useNavigation } from "../../navigation/useNavigation";
import { buildPath } from "../../routes/buildPath";
import "./SideNav.css";
import {
  notificationsItem,
  type SideNavItem,
  settingsItem,
  sideNavMoreItems,
  sideNavPrimaryItems,
} from "./sideNavItems";
import { useSideNav } from "./useSideNav";

/** The sidebar of the classic desktop. */
export default function SideNav() {
  const { isCurrent, unread, openItems, lists, user } = useSideNav();
  const { navigate } = useNavigation();
  const { impact } = useHaptics();
  const openSearch = useSetAtom(searchOpenAtom);

  const pressed = (act: () => void) => () => {
    impact();
    act();
  };
  const pageItem = ({ route, label, icon }: SideNavItem, badge?: ReactNode) => {
    const Icon = sideNavIcons[icon];
    return (
      <SideItem
        key={route}
        icon={<Icon className="side-nav-line-icon" />}
        label={label}
        badge={badge}
        isCurrent={isCurrent(buildPath(route))}
        onClick={pressed(() => navigate(route))}
      />
    );
  };

  return (
    <nav className="side-nav" aria-label="Hlavní menu">
      <div className="side-top">
        <button
          type="button"
          className="side-brand"
          title="Zelvio"
          onClick={pressed(() => navigate("home"))}
        >
          <i>Z</i>Zelvio
          <ChevronDownIcon />
        </button>
        <button
          type="button"
          className="icon-btn"
          title="Hledat (Ctrl+K)"
          aria-label="Hledat"
          onClick={pressed(() => openSearch(true))}
        >
          <SearchLineIcon />
        </button>
        <button
          type="button"
          className="icon-btn"
          title="Nový košík"
          onClick={pressed(() => navigate("newList"))}
        >
          <PenIcon />
        </button>
      </div>
      {pageItem(notificationsItem, unread)}
      {sideNavPrimaryItems.map((item) => pageItem(item, item.route === "basket" && openItems))}
      <div className="side-scroll">
        {lists.length > 0 && (
          <>
            <SideHeading>Moje košíky</SideHeading>
            {lists.map((list) => (
              <SideItem
                key={list.id}
                icon={
                  <span className="side-emoji">
                    <ListIcon list={list} />
                  </span>
                }
                label={list.name}
                isCurrent={isCurrent(buildPath("detail", list.id))}
                onClick={pressed(() => navigate("detail", { id: list.id }))}
              />
            ))}
          </>
        )}
        <SideHeading>Více funkcí</SideHeading>
        {sideNavMoreItems.map((item) => pageItem(item))}
      </div>
      <div className="side-foot">
        {pageItem(settingsItem)}
        <div className="side-user">
          <button
            type="button"
            className="side-item"
            title="Profil"
            aria-current={isCurrent("/profile") ? "page" : undefined}
            onClick={pressed(() => navigate("profile"))}
          >
            <Avatar avatar={user.avatar} initials={user.initials} aria-hidden />
            <span className="side-label">{user.name}</span>
          </button>
          <button
            type="button"
            className="icon-btn"
            title="Nápověda"
            onClick={pressed(() => navigate("help"))}
          >
            <HelpIcon />
          </button>
        </div>
      </div>
    </nav>
  );
}

function SideHeading({ children }: { children: ReactNode }) {
  return (
    <h2>
      {children}
      <ChevronDownIcon />
    </h2>
  );
}

interface SideItemProps {
  icon: ReactNode;
  label: string;
  badge?: ReactNode;
  isCurrent: boolean;
  onClick: () => void;
}

function SideItem({ icon, label, badge, isCurrent, onClick }: SideItemProps) {
  return (
    <button
      ref={isCurrent ? revealElement : undefined}
      type="button"
      className="side-item"
      aria-current={isCurrent ? "page" : undefined}
      onClick={onClick}
    >
      {icon}
      <span className="side-label">{label}</span>
      {Boolean(badge) && <b className="side-badge">{badge}</b>}
    </button>
  );
}
