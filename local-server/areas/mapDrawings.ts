/*
 * Stores map drawings as a log of ops that is only ever appended to here. `logOf` picks the log,
 * either the caller's own or that of a list, and returns the owner fields with it, so that reading
 * and appending agree on whose log it is.
 */
import { z } from "zod";
import { visible } from "../access.ts";
import { ofAccount, table } from "../database.ts";
import { optionalId } from "../fields.ts";
import { type Area, type Context, operation } from "../operation.ts";
import { lists } from "../records/lists.ts";

/** The payload is the app's own JSON, which the server only keeps. */
const opModel = z.object({ opId: z.string().min(1).max(100), payload: z.string().max(1_000_000) });

/** An op belongs to a user's main map or to a list's map, and is deleted with its owner. */
type Row = z.output<typeof opModel> & { userId?: string; shoppingListId?: number };

const drawingOps = table<Row>()("mapDrawingOps", {
  userId: ofAccount,
  shoppingListId: { references: "lists" },
});

function logOf(context: Context, shoppingListId: number | null) {
  const { db, caller } = context;
  if (shoppingListId === null) {
    return { owner: { userId: caller.userId }, ops: drawingOps(db).where("userId", caller.userId) };
  }
  // Must come before the ops are read: the query below looks only at the list id, not at the
  // caller.
  visible(context, lists(db).get(shoppingListId));
  return { owner: { shoppingListId }, ops: drawingOps(db).where("shoppingListId", shoppingListId) };
}

export const mapDrawings: Area = {
  name: "map-drawings",
  operations: {
    GetMapDrawing: operation({ shoppingListId: optionalId }, ({ shoppingListId }, context) => ({
      ops: logOf(context, shoppingListId).ops.map(({ opId, payload }) => ({ opId, payload })),
    })),

    AppendMapDrawingOps: operation(
      { model: z.object({ shoppingListId: optionalId, ops: z.array(opModel).max(200) }) },
      ({ model }, context) => {
        const { owner, ops } = logOf(context, model.shoppingListId);
        // Ids are compared within this one log, so a batch can be sent again without doubling its
        // ops.
        const known = new Set(ops.map(({ opId }) => opId));
        for (const op of model.ops) {
          if (!known.has(op.opId)) drawingOps(context.db).add({ ...op, ...owner });
          // Also catches repeats inside the batch: ids a, a, b with b already stored add a single
          // a. The first payload is the one kept.
          known.add(op.opId);
        }
      },
    ),
  },
};
