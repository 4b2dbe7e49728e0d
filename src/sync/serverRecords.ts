/** The records as the server sends them. Any field may be missing or null. */

import type { ReminderRule, ServerId } from "../state/types";

type Dto<Fields> = { [Key in keyof Fields]?: Fields[Key] | null } & {
  id?: ServerId;
  Id?: ServerId;
};

export type ItemDto = Dto<{
  shoppingListId: ServerId;
  parentItemId: ServerId;
  name: string;
  quantity: number;
  unit: string;
  price: number;
  category: string;
  isChecked: boolean;
  sortOrder: number;
  source: string;
  address: string;
  lat: number;
  lng: number;
  occurAt: string;
  occurUntil: string;
  allDay: boolean;
  remindEnabled: boolean;
  remindLeadMinutes: number;
  color: string | number;
  rating: number;
  stageName: string;
  stageIcon: string;
  notes: string;
  showNotesInList: boolean;
  countdownEnabled: boolean;
  countdownEnabledAt: string;
  countdownShowDays: boolean;
  countdownShowHours: boolean;
  countdownShowMinutes: boolean;
  countdownShowSeconds: boolean;
  countdownSize: string;
  userCreatedDate: string;
  createdByName: string;
  createdByUserId: string;
  changedByName: string;
  changedByUserId: string;
}>;

/** What lists and recipes have in common. */
export type ShareableDto = Dto<
  Required<ReminderRule> & {
    name: string;
    emoji: string;
    description: string;
    color: string | number;
    styleByUser: boolean;
    folderId: ServerId;
    isShared: boolean;
    isLocked: boolean;
    familyIds: ServerId[];
    ownerUserId: string;
    ownerName: string;
    sharedWithUserIds: string[];
    clientCreatedDate: string;
    userCreatedDate: string;
    deletedDate: string;
  }
>;

export type ListDto = ShareableDto &
  Dto<{
    rating: number;
    source: string;
    hasShareLink: boolean;
    isPublished: boolean;
    isFavorite: boolean;
    sortOrder: number;
    items: ItemDto[];
  }>;

export type IngredientDto = Dto<{
  parentIngredientId: ServerId;
  name: string;
  quantity: number;
  unit: string;
  category: string;
  notes: string;
  isChecked: boolean;
  sortOrder: number;
}>;

export type StepDto = Dto<{
  parentStepId: ServerId;
  text: string;
  isChecked: boolean;
  sortOrder: number;
}>;

export type RecipeDto = ShareableDto &
  Dto<{
    meal: string;
    timeMinutes: number;
    servings: number;
    ingredients: IngredientDto[];
    steps: StepDto[];
  }>;

export type FolderDto = Dto<{ name: string; emoji: string }>;

export type MapPlaceDto = Dto<{
  symbol: string;
  name: string;
  address: string;
  lat: number;
  lng: number;
  isChecked: boolean;
  sortOrder: number;
  rating: number;
  ownerUserId: string;
  ownerName: string;
  deletedDate: string;
}>;

export interface StorePhotoDto {
  id?: string | null;
  dataUrl?: string | null;
  name?: string | null;
  desc?: string | null;
}

export type StoreDto = Dto<{
  name: string;
  short: string;
  color: string;
  address: string;
  lat: number;
  lng: number;
  hours: string;
  hoursDays: unknown[];
  phone: string;
  website: string;
  category: string;
  notes: string;
  photos: StorePhotoDto[];
  isOpen: boolean;
  isFavorite: boolean;
}>;

export interface SharedUserDto {
  userId: string;
  name?: string | null;
  avatar?: unknown;
}

export type BudgetDto = Dto<{ limit: number; spent: number; month: string }>;

export type CycleSettingsDto = Dto<{
  isEnabled: boolean;
  lastPeriodStart: string;
  cycleLengthDays: number;
  periodLengthDays: number;
  notifyPeriodStart: boolean;
  notifyOvulation: boolean;
  notifyPeriodHour: number;
  notifyOvulationHour: number;
  notifyTimeZone: string;
}>;

export type CycleLogDto = Dto<{
  date: string;
  isPeriod: boolean;
  painLevel: number;
  mood: string;
  note: string;
}>;
