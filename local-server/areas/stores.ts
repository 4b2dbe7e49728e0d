import { z } from "zod";
import { ofAccount, table } from "../database.ts";
import { flag, latitude, longitude, optionalText, text } from "../fields.ts";
import type { Area } from "../operation.ts";
import { samplePhoto } from "../sampleBriefs.ts";
import { ownRecords } from "./ownRecords.ts";

const photo = z.object({
  id: text,
  dataUrl: z.string().startsWith("data:").nullable().default(null),
  name: optionalText,
  desc: optionalText,
});

/** The opening hours of a weekday, Monday being 0. */
const hoursDay = z.object({ dow: z.int().min(0).max(6), text: optionalText });

export const storeModel = z.object({
  name: text,
  short: optionalText,
  color: optionalText,
  address: optionalText,
  lat: latitude,
  lng: longitude,
  hours: optionalText,
  hoursDays: z.array(hoursDay).nullable().default(null),
  phone: optionalText,
  website: optionalText,
  category: optionalText,
  notes: optionalText,
  photos: z.array(photo).default([]),
  isOpen: z.boolean().default(true),
  isFavorite: flag,
});

export const stores = table<z.output<typeof storeModel> & { ownerUserId: string }>()("stores", {
  ownerUserId: ofAccount,
});

export const storeArea: Area = {
  name: "stores",
  operations: ownRecords("Store", stores, storeModel, {
    clearPhotos: { photos: [] },
    clearHoursDays: { hoursDays: null },
  }),

  // A device's state holds only the references of photos.
  samples(db) {
    for (const { id, photos } of stores(db).all()) {
      const withData = photos.map((photo, index) => ({
        ...photo,
        dataUrl: `data:image/svg+xml,${encodeURIComponent(samplePhoto(index))}`,
      }));
      stores(db).update(id, { photos: withData });
    }
  },
};
