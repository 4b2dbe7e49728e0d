/*
 * Builds the four operations of a simple private record from a noun, a table and a zod model. The
 * owner is set on creation, checked before each update or delete, and used as the filter when
 * listing.
 */
import type { z } from "zod";
import { owned } from "../access.ts";
import type { Database, Table } from "../database.ts";
import { changesOf, id } from "../fields.ts";
import { type Operation, operation } from "../operation.ts";

type Owned<Shape extends z.ZodRawShape> = z.output<z.ZodObject<Shape>> & { ownerUserId: string };

/** Create, Update, Delete and Get of records that only their owner sees; `noun` is "Folder". */
export function ownRecords<Shape extends z.ZodRawShape>(
  noun: string,
  rows: (db: Database) => Table<Owned<Shape>, "ownerUserId">,
  model: z.ZodObject<Shape>,
  clears?: Record<string, Partial<z.output<z.ZodObject<Shape>>>>,
): Record<string, Operation> {
  // Widened to a plain object type, so body.model no longer carries Shape and the new row below
  // needs a cast.
  const created: z.ZodType<object> = model;
  const changes: z.ZodType<object> = changesOf(model, clears);
  return {
    [`Create${noun}`]: operation({ model: created }, (body, { db, caller }) => {
      // ownerUserId comes last, so a body cannot choose another owner.
      const row = { ...body.model, ownerUserId: caller.userId } as Owned<Shape>;
      // The reply key is the noun in lower case: "Reminder" gives reminder.
      return { [noun.toLowerCase()]: rows(db).add(row) };
    }),

    [`Update${noun}`]: operation({ id, model: changes }, (body, context) => {
      // Called for its check alone, so it must stay ahead of the write.
      owned(context, rows(context.db).get(body.id));
      rows(context.db).update(body.id, body.model);
    }),

    [`Delete${noun}`]: operation({ id }, (body, context) => {
      owned(context, rows(context.db).get(body.id));
      rows(context.db).remove(body.id);
    }),

    [`Get${noun}s`]: operation({}, (_, { db, caller }) => ({
      items: rows(db).where("ownerUserId", caller.userId),
    })),
  };
}
