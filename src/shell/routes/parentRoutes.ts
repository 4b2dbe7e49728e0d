import type { RouteName } from "./routeNames";

/** Where "up" leads from a page that was opened directly. */
const parentRoutes: Partial<Record<string, RouteName>> = {
  profile: "settings",
  editProfile: "profile",
  notifications: "profile",
  achievements: "profile",
  privacy: "profile",
  terms: "profile",
  cycleSettings: "profile",
  localModeSettings: "profile",
  notificationSettings: "settings",
  bottomNavSettings: "settings",
  checkStagesSettings: "settings",
  googleCalendarSettings: "settings",
  recipeDetail: "recipes",
  recipeVoice: "recipes",
  recipeNew: "recipes",
  recipeEdit: "recipeDetail",
  recipeMenu: "recipeDetail",
  communityDetail: "community",
  communityRules: "community",
  communityMenu: "communityDetail",
} satisfies Partial<Record<RouteName, RouteName>>;

export function parentRouteName(name: string | undefined): RouteName | undefined {
  return name ? parentRoutes[name] : undefined;
}
