/*
 * Manages the items of shopping lists and keeps parents in step with their sub-items. addItem and
 * changeItem are the shared write paths: they store the item, log the activity, announce the
 * change to the list and settle the parent. Settling calls changeItem again, so a tick can climb
 * through several levels. Both also accept a context without a signed-in caller, and leave the
 * access check to whoever calls them.
 */
import { visible } from "../access.ts";
import { changesOf, id, optionalId } from "../fields.ts";
import { announce } from "../listEvents.ts";
import { type Area, type Context, type GuestContext, operation } from "../operation.ts";
import { withDescendants } from "../records/documents.ts";
import {
  activity,
  type Item,
  type ItemFields,
  itemModel,
  items,
  type List,
  lists,
} from "../records/lists.ts";
import { found, Refusal } from "../refusal.ts";

/**
 * Clearing the start of an event also clears its end, reminder and countdown, which would have no
 * date to refer to.
 */
const changes = changesOf(itemModel, {
  clearPlace: { lat: null, lng: null, address: null },
  clearOccurAt: {
    occurAt: null,
    occurUntil: null,
    allDay: false,
    remindEnabled: false,
    countdownEnabled: false,
  },
  clearOccurUntil: { occurUntil: null },
  clearColor: { color: null },
  clearRating: { rating: null },
  clearStage: { stageName: null, stageIcon: null },
});

function logActivity(
  { db, caller }: GuestContext,
  action: "item.created" | "item.updated" | "item.deleted",
  { shoppingListId, name }: Item,
): void {
  const userName = caller?.name ?? "Host";
  const userCreatedDate = new Date().toISOString();
  activity(db).add({ shoppingListId, userName, action, itemName: name, userCreatedDate });
}

/** A parent is ticked exactly when all its sub-items are, whatever an update says. */
function isDone({ db }: GuestContext, item: Item): boolean {
  // Without sub-items the item's own tick counts. With two, one ticked and one not, the parent is
  // not done, even if an update asked for it.
  const siblings = items(db).where("shoppingListId", item.shoppingListId);
  const children = siblings.filter(({ parentItemId }) => parentItemId === item.id);
  return children.length ? children.every(({ isChecked }) => isChecked) : item.isChecked;
}

function settleParent(context: GuestContext, list: List, { parentItemId }: Item): void {
  const parent = parentItemId ? items(context.db).get(parentItemId) : undefined;
  // Writing only on a difference ends the climb: once a parent already agrees with its sub-items,
  // nothing above it can change either.
  if (parent && isDone(context, parent) !== parent.isChecked) {
    changeItem(context, list, parent, { isChecked: !parent.isChecked });
  }
}

export function addItem(
  context: GuestContext,
  list: List,
  fields: ItemFields & Pick<Item, "parentItemId">,
): Item {
  // One moment serves both dates, so a countdown set at creation starts exactly when the item was
  // created.
  const now = new Date().toISOString();
  const item = items(context.db).add({
    ...fields,
    shoppingListId: list.id,
    countdownEnabledAt: fields.countdownEnabled ? now : null,
    userCreatedDate: now,
    createdByName: context.caller?.name ?? null,
    createdByUserId: context.caller?.userId ?? null,
    changedByName: null,
    changedByUserId: null,
  });
  logActivity(context, "item.created", item);
  announce(context, list, "item.created", { item });
  // Has to follow the add, because isDone reads the stored items. An unticked sub-item added under
  // a ticked parent unticks that parent.
  settleParent(context, list, item);
  return item;
}

export function changeItem(
  context: GuestContext,
  list: List,
  before: Item,
  fields: Partial<ItemFields>,
): Item {
  // A partial update may not mention the countdown, in which case the stored setting decides.
  const hasCountdown = fields.countdownEnabled ?? before.countdownEnabled;
  const isTick = fields.isChecked !== undefined;
  // The new values are merged in before isDone looks. Ticking a parent that has an open sub-item
  // therefore gives false again, which equals the stored value and so does not count as an edit.
  const changes = isTick
    ? { ...fields, isChecked: isDone(context, { ...before, ...fields }) }
    : fields;
  // Dragging one item renumbers its neighbours, which nobody has edited.
  const isEdit = (Object.keys(changes) as (keyof ItemFields)[]).some(
    (field) => field !== "sortOrder" && changes[field] !== before[field],
  );
  // A running countdown keeps its first start time through later updates. Switching it off clears
  // the time, so switching it on again starts anew.
  const item = items(context.db).update(before.id, {
    ...changes,
    countdownEnabledAt: hasCountdown
      ? (before.countdownEnabledAt ?? new Date().toISOString())
      : null,
    ...(isEdit && {
      changedByName: context.caller?.name ?? null,
      changedByUserId: context.caller?.userId ?? null,
    }),
  });
  // Ahead of the child: a device that knows the child's tick ticks the parent by itself, unreported.
  if (isTick) settleParent(context, list, item);
  if (isEdit) logActivity(context, "item.updated", item);
  announce(context, list, "item.updated", { item });
  return item;
}

/**
 * Returns the list along with the item, since the rights come from the list and the callers need
 * both.
 */
function itemFor(context: Context, itemId: number): [List, Item] {
  const item = found(items(context.db).get(itemId));
  return [visible(context, lists(context.db).get(item.shoppingListId)), item];
}

export const shoppingListItems: Area = {
  name: "shopping-list-items",
  operations: {
    GetShoppingListItems: operation({ shoppingListId: id }, ({ shoppingListId }, context) => {
      visible(context, lists(context.db).get(shoppingListId));
      return { items: items(context.db).where("shoppingListId", shoppingListId) };
    }),

    CreateShoppingListItem: operation(
      { model: itemModel.extend({ shoppingListId: id, parentItemId: optionalId }) },
      ({ model }, context) => {
        const list = visible(context, lists(context.db).get(model.shoppingListId));
        // isDone looks for sub-items within one list, so a parent in another list would never be
        // settled by them.
        if (model.parentItemId && itemFor(context, model.parentItemId)[0].id !== list.id) {
          throw new Refusal(400, "Nadřazená položka je v jiném košíku.");
        }
        return { item: addItem(context, list, model) };
      },
    ),

    UpdateShoppingListItem: operation({ id, model: changes }, (body, context) => {
      // The spread fills the two middle arguments, list and before, in the order that itemFor
      // returns them.
      changeItem(context, ...itemFor(context, body.id), body.model);
    }),

    DeleteShoppingListItem: operation({ id }, (body, context) => {
      const [list, root] = itemFor(context, body.id);
      const rows = items(context.db).where("shoppingListId", list.id);
      // Each removed row is announced by itself, so that devices can drop the sub-items too. The
      // activity log gets a single entry, for the root.
      for (const item of withDescendants(root, rows, (row) => row.parentItemId)) {
        items(context.db).remove(item.id);
        announce(context, list, "item.deleted", { itemId: item.id, shoppingListId: list.id });
      }
      // Runs after the removal so that the deleted items no longer count: if the only open
      // sub-item goes, its parent becomes ticked. If no sub-item is left, the parent keeps its own
      // tick.
      settleParent(context, list, root);
      logActivity(context, "item.deleted", root);
    }),
  },
};
