import type { Area } from "../operation.ts";
import { account, publicPreview } from "./account.ts";
import { accountSettings } from "./accountSettings.ts";
import { admin, metered } from "./admin.ts";
import { aiAssist } from "./aiAssist.ts";
import { budget } from "./budget.ts";
import { community } from "./community.ts";
import { deviceCalendars } from "./deviceCalendars.ts";
import { devices } from "./devices.ts";
import { dictation } from "./dictation.ts";
import { discovery } from "./discovery.ts";
import { familyArea } from "./families.ts";
import { folderArea } from "./folders.ts";
import { googlePlaces } from "./googlePlaces.ts";
import { listSharing } from "./listSharing.ts";
import { listStats } from "./listStats.ts";
import { mapDrawings } from "./mapDrawings.ts";
import { mapPlaces } from "./mapPlaces.ts";
import { mapSharing } from "./mapSharing.ts";
import { mapy } from "./mapy.ts";
import { menstrualCycles } from "./menstrualCycles.ts";
import { publishing } from "./publishing.ts";
import { recipeIngredients, recipeSteps } from "./recipeRows.ts";
import { recipeArea } from "./recipes.ts";
import { reminderArea } from "./reminders.ts";
import { shoppingListItems } from "./shoppingListItems.ts";
import { shoppingLists } from "./shoppingLists.ts";
import { storeArea } from "./stores.ts";
import { whisper } from "./whisper.ts";

/** Everything that the API answers. Samples are added in this order. */
export const areas: Area[] = [
  account,
  accountSettings,
  publicPreview,
  familyArea,
  folderArea,
  shoppingLists,
  shoppingListItems,
  listSharing,
  listStats,
  recipeArea,
  recipeIngredients,
  recipeSteps,
  storeArea,
  mapPlaces,
  mapy,
  discovery,
  community,
  publishing,
  googlePlaces,
  mapSharing,
  mapDrawings,
  reminderArea,
  budget,
  menstrualCycles,
  deviceCalendars,
  devices,
  metered(aiAssist),
  metered(dictation),
  whisper,
  admin,
];
