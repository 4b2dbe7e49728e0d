import {
  AlarmClock,
  Bell,
  Calendar,
  CalendarDays,
  Camera,
  Carrot,
  ChartColumn,
  CircleQuestionMark,
  CookingPot,
  CreditCard,
  House,
  Icon,
  List,
  ListChecks,
  ListOrdered,
  type LucideIcon,
  type LucideProps,
  MapPin,
  Map as MapSheet,
  Mic,
  MicOff,
  Pencil,
  Percent,
  Settings,
  ShoppingBag,
  Store,
  Tag,
  Trash,
  Trophy,
  UsersRound,
  Wallet,
} from "lucide-react";
import type { BottomNavModuleId } from "./routes/bottomNavModules";

export {
  ArrowRight as ArrowRightIcon,
  Bell as BellIcon,
  BellOff as BellOffIcon,
  CalendarPlus as CopyToDaysIcon,
  ChevronDown as ChevronDownIcon,
  ChevronLeft as ChevronLeftLineIcon,
  ChevronRight as ChevronRightIcon,
  CircleQuestionMark as WhatsHereIcon,
  Ellipsis as MoreIcon,
  EllipsisVertical as MenuIcon,
  FolderInput as MoveToFolderIcon,
  FolderPlus as FolderPlusIcon,
  Globe as GlobeIcon,
  House as HomeIcon,
  Info as InfoIcon,
  LayoutGrid as GridIcon,
  Lock as LockIcon,
  Plus as PlusIcon,
  Rows3 as RowsIcon,
  ScanLine as ImportIcon,
  Search as SearchLineIcon,
  Share2 as ShareIcon,
  SquarePen as PenIcon,
  UserRound as PersonLineIcon,
  UsersRound as CommunityIcon,
  WifiOff as OfflineIcon,
  X as CloseIcon,
} from "lucide-react";

/** A Lucide-style icon from paths in a 24 × 24 view box. */
function customIcon(...paths: string[]) {
  const shapes = paths.map((d) => <path key={d} d={d} />);
  return (props: LucideProps) => (
    <Icon iconNode={[]} {...props}>
      {shapes}
    </Icon>
  );
}

const smallPlus = ["M19.5 2v5", "M17 4.5h5"];

export const AddStepIcon = customIcon(
  "M12.2 8.1 3.3 17a2 2 0 0 0-.5.8l-.9 3.1a.5.5 0 0 0 .6.6l3.1-.9a2 2 0 0 0 .8-.5l8.9-8.9a2.2 2.2 0 0 0-3.1-3.1",
  ...smallPlus,
);

export const ExplorerIcon = customIcon(
  "m10.5 5 2 6.5 6.5 2-6.5 2-2 6.5-2-6.5-6.5-2 6.5-2z",
  ...smallPlus,
);

const ReceiptsIcon = customIcon(
  "M3 7a1 1 0 0 1 1-1h11a1 1 0 0 1 1 1v15l-2.6-1.7-1.9 1.7-2-1.7-2 1.7-1.9-1.7L3 22z",
  "M8 2h11a2 2 0 0 1 2 2v13",
  "M7 11h5",
  "M7 15h5",
);

const FourBarsIcon = customIcon("M4 20v-5", "M9.3 20V9", "M14.7 20v-8", "M20 20V4");

export function TrashIcon({ size = 16, ...rest }: LucideProps) {
  return <Trash size={size} {...rest} />;
}

export function PencilIcon({ size = 16, ...rest }: LucideProps) {
  return <Pencil size={size} {...rest} />;
}

type TitledIconProps = LucideProps & { title?: string };

/** `title` is the accessible name; without one the icon is decorative. */
export function MicIcon({ title, size = "1.2em", ...rest }: TitledIconProps) {
  return <Mic size={size} role={title && "img"} aria-label={title} {...rest} />;
}

export function MicOffIcon({ title, size = "1.2em", ...rest }: TitledIconProps) {
  return <MicOff size={size} role={title && "img"} aria-label={title} {...rest} />;
}

/** The views that a segmented control switches between. */
export const segmentIcons = {
  list: List,
  map: MapSheet,
  calendar: CalendarDays,
  ingredients: Carrot,
  steps: ListOrdered,
};

export const sideNavIcons = {
  home: House,
  list: ListChecks,
  baskets: ShoppingBag,
  map: MapPin,
  calendar: Calendar,
  recipes: ReceiptsIcon,
  stores: Store,
  tags: Tag,
  budget: CreditCard,
  stats: FourBarsIcon,
  family: UsersRound,
  trash: Trash,
  bell: Bell,
  settings: Settings,
  camera: Camera,
};

/** The tabs of the bottom bar. */
export const bottomNavIcons: Record<BottomNavModuleId, LucideIcon> = {
  basket: ListChecks,
  mapPlaces: MapSheet,
  calendar: CalendarDays,
  recipes: CookingPot,
  stores: Store,
  family: UsersRound,
  community: UsersRound,
  trash: Trash,
  stats: ChartColumn,
  categories: Tag,
  reminders: AlarmClock,
  notifications: Bell,
  scanner: Camera,
  budget: Wallet,
  achievements: Trophy,
  deals: Percent,
  help: CircleQuestionMark,
};
