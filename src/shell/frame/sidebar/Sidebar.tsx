import { useSetAtom } from "jotai";
import {
  Bell,
  BookOpen,
  CalendarDays,
  ChartColumn,
  ChevronDown,
  CircleQuestionMark,
  House,
  ListChecks,
  type LucideIcon,
  MapPin,
  Search,
  Settings,
  ShoppingBag,
  SquarePen,
  Store,
  Tag,
  Trash2,
  Users,
  Wallet,
} from "lucide-react";
import { motion } from "motion/react";
import { ListIcon } from "../../../lists/parts/ListIcon";
import { searchPaletteOpenAtom } from "../../../state/desktopRequests";
import { Avatar } from "../../controls/Avatar";
import {
  notificationsItem,
  type SideNavItem,
  settingsItem,
  sideNavMoreItems,
  sideNavPrimaryItems,
} from "../bars/sideNavItems";
import { useSideNav } from "../bars/useSideNav";
import "../../ds/base";
import { IconButton } from "../../ds/buttons";
import { useHaptics } from "../../haptics/useHaptics";
import { useNavigation } from "../../navigation/useNavigation";
import { buildPath } from "../../routes/buildPath";
import { useCurrentRoute } from "../../useCurrentRoute";
import { useDialogs } from "../../useDialogs";
import { SettingsSidebar } from "./SettingsSidebar";
import "./Sidebar.css";
import { SidebarGroup } from "./SidebarGroup";
import { SidebarNavRow } from "./SidebarNavRow";

const rowIdsAndIcons: Record<SideNavItem["route"], [id: string, Icon: LucideIcon]> = {
  notifications: ["inbox", Bell],
  home: ["home", House],
  basket: ["list", ListChecks],
  baskets: ["baskets", ShoppingBag],
  mapPlaces: ["map", MapPin],
  calendar: ["calendar", CalendarDays],
  recipes: ["recipes", BookOpen],
  stores: ["shops", Store],
  categories: ["categories", Tag],
  budget: ["budget", Wallet],
  stats: ["stats", ChartColumn],
  family: ["family", Users],
  trash: ["trash", Trash2],
  settings: ["settings", Settings],
};

export default function Sidebar() {
  const path = useCurrentRoute()?.path;
  return path === "/settings" ? <SettingsSidebar /> : <MainSidebar />;
}

function MainSidebar() {
  const { isCurrent, unread, openItems, lists, user } = useSideNav();
  const { navigate } = useNavigation();
  const { impact } = useHaptics();
  const { createBasket } = useDialogs();
  const openSearch = useSetAtom(searchPaletteOpenAtom);

  const press = (run: () => void) => () => {
    impact();
    run();
  };

  const pageRow = ({ route, label }: SideNavItem, badge?: string | number) => {
    const [id, Icon] = rowIdsAndIcons[route];
    return (
      <SidebarNavRow
        key={id}
        id={id}
        label={label}
        icon={<Icon />}
        badge={badge}
        active={isCurrent(buildPath(route))}
        onClick={press(() => navigate(route))}
      />
    );
  };

  return (
    <aside className="ds ds-sidebar" aria-label="Hlavní menu" data-testid="sidebar">
      <div className="ds-sidebar__top">
        <button
          type="button"
          className="ds-sidebar__brand"
          data-testid="workspace-switcher"
          onClick={press(() => navigate("home"))}
        >
          <span className="ds-sidebar__logo">Z</span>
          Zelvio
          <ChevronDown />
        </button>
        <IconButton
          icon={<Search />}
          label="Hledat (Ctrl+K)"
          testId="sidebar-search-btn"
          onClick={press(() => openSearch(true))}
        />
        <IconButton
          icon={<SquarePen />}
          label="Nový košík"
          testId="sidebar-new-btn"
          onClick={press(createBasket)}
        />
      </div>
      <nav>
        {pageRow(notificationsItem, unread)}
        {sideNavPrimaryItems.map((item) => pageRow(item, item.route === "basket" ? openItems : 0))}
      </nav>
      <motion.div className="ds-sidebar__scroll" layoutScroll>
        {lists.length > 0 && (
          <SidebarGroup title="Moje košíky" testId="sidebar-group-baskets">
            {lists.map((list) => (
              <SidebarNavRow
                key={list.id}
                id={`basket-${list.id}`}
                label={list.name}
                icon={
                  <span className="ds-emoji" aria-hidden>
                    <ListIcon list={list} />
                  </span>
                }
                active={isCurrent(buildPath("detail", list.id))}
                onClick={press(() => navigate("detail", { id: list.id }))}
              />
            ))}
          </SidebarGroup>
        )}
        <SidebarGroup title="Více funkcí" testId="sidebar-group-more">
          {sideNavMoreItems.map((item) => pageRow(item))}
        </SidebarGroup>
      </motion.div>
      <div className="ds-sidebar__foot">
        {pageRow(settingsItem)}
        <div className="ds-sidebar__user">
          <Avatar avatar={user.avatar} initials={user.initials} />
          <span className="ds-ellipsis">{user.name}</span>
          <IconButton
            icon={<CircleQuestionMark />}
            label="Nápověda"
            testId="sidebar-help"
            onClick={press(() => navigate("help"))}
          />
        </div>
      </div>
    </aside>
  );
}
