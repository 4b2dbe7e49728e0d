/*
 * Sends speech, typed text and documents to the server's AI operations and shapes the answers into
 * typed results. Every call goes through `ask`, which hands back an empty record when the reply is
 * not an object, so the code after it can read fields without null checks. Requests are put
 * together by `dictationFields` and `choices`; replies pass through shared readers such as
 * `namedRows`, `itemOf` and `recipeOf`. Nothing is kept between calls, and a failed request
 * rejects to the caller.
 */
import type { ParsedCartItem, ParsedDish } from "../../state/dictationPreview";
import { isRecord } from "../../utils/isRecord";
import { cleanText, recordsOf } from "../../utils/replyFields";
import { api } from "../api";

/*
 * The requests that turn speech, typed sentences and documents into records. Replies are checked
 * here, once: lists are always there, texts are trimmed, and rows without a name are dropped.
 */

/** A recording: uploaded in chunks under a session id, or whole as base64. */
export interface DictationAudio {
  /**
   * Not sent once `sessionId` is set, because the server then has the chunks already.
   */
  base64: string | null;
  mediaType: string;
  sessionId?: string | null;
}

export interface PickedFile {
  /** Without a data URL prefix. */
  fileBase64: string;
  mediaType: string;
}

/** A category or a map symbol that the server may choose. */
interface Choice {
  key: string;
  name: string;
}

interface Dictation {
  text: string;
  audio?: DictationAudio | null;
  language?: string | null;
}

export interface SavedRecipe {
  name: string;
  servings: number;
  ingredients: ParsedCartItem[];
}

export interface ParseCartResult {
  items: ParsedCartItem[];
  /** Names of items to take off the list. */
  removed: string[];
  recipes: ParsedDish[];
  /** A suggested list name, or empty. */
  title: string;
}

/**
 * Stands in when the server gives a dish no servings of at least 1.
 */
export const defaultDishServings = 2;

interface CartRequest extends Dictation {
  categories: readonly Choice[];
  allowNewCategories: boolean;
  existingItems: readonly string[];
  /** The id under which the hub reports progress. */
  progressId: string | null;
  savedRecipes: readonly SavedRecipe[];
}

export async function parseCartItems(request: CartRequest): Promise<ParseCartResult> {
  const { categories, allowNewCategories, existingItems, progressId, savedRecipes } = request;
  const reply = await ask("ParseCartItems", {
    ...dictationFields(request),
    categories: choices(categories),
    allowNewCategories,
    existingItems,
    progressId,
    savedRecipes,
  });
  // Servings may come as a number or as text: "4" gives 4, while 0, 0.5, a missing value or "abc"
  // (NaN, which fails the comparison) give `defaultDishServings`.
  return {
    items: itemsOf(reply.items),
    removed: listOf(reply.removed).map(cleanText).filter(Boolean),
    recipes: recordsOf(reply.recipes).map(({ dish, servings, fromSaved, ingredients }) => ({
      dish: cleanText(dish),
      servings: Number(servings) >= 1 ? Number(servings) : defaultDishServings,
      fromSaved: Boolean(fromSaved),
      ingredients: itemsOf(ingredients),
    })),
    title: cleanText(reply.title),
  };
}

export interface AppCommandIntent {
  intent: string;
  /** "current", "last", "named" or empty. */
  listRef: string;
  listName: string;
  newName: string;
  needsDisambiguation: boolean;
  message: string;
}

export async function parseAppCommand(
  request: Dictation & { listNames: readonly string[]; currentListName?: string },
): Promise<AppCommandIntent> {
  // An empty current list name is sent as null. In the reply only a literal `true` asks for
  // disambiguation, so a missing or odd value counts as no.
  const reply = await ask("ParseAppCommand", {
    ...dictationFields(request),
    listNames: request.listNames,
    currentListName: request.currentListName || null,
  });
  return {
    intent: cleanText(reply.intent),
    listRef: cleanText(reply.listRef).toLowerCase(),
    listName: cleanText(reply.listName),
    newName: cleanText(reply.newName),
    needsDisambiguation: reply.needsDisambiguation === true,
    message: cleanText(reply.message),
  };
}

export interface ParsedMapPlace {
  /**
   * May be empty when `query` is not, and the other way round; a place lacking both is dropped.
   */
  name: string;
  /** What to look up on the map. */
  query: string;
  symbol: string;
}

/** The places named in a dictation, or in a photo or PDF. */
export async function parseMapPlaces(
  source: Dictation | PickedFile,
  symbols: readonly { code: string; label: string }[],
): Promise<ParsedMapPlace[]> {
  // The two kinds of source are told apart by the property they carry. The request has the fields
  // of both, and those of the kind not given are null.
  const file = "fileBase64" in source ? source : null;
  const reply = await ask("ParseMapPlaces", {
    ...dictationFields("text" in source ? source : null),
    symbols: symbols.map(({ code, label }) => ({ key: code, name: label })),
    fileBase64: file?.fileBase64 ?? null,
    fileMediaType: file?.mediaType ?? null,
  });
  return recordsOf(reply.places)
    .map(({ name, query, symbol }) => ({
      name: cleanText(name),
      query: cleanText(query),
      symbol: cleanText(symbol),
    }))
    .filter(({ name, query }) => name || query);
}

export interface RecipeReply {
  /**
   * May be empty if the reply still had ingredients or steps.
   */
  name: string;
  emoji?: string;
  meal?: string;
  timeMinutes: number | null;
  /**
   * Null when no number could be read; unlike the dishes of a parsed cart, no default is filled
   * in.
   */
  servings: number | null;
  ingredients: (ParsedCartItem & { qty?: string })[];
  steps: string[];
}

/** Null when the server found no name, ingredient or step. */
export async function parseRecipe(
  dictation: Dictation,
  categories: readonly Choice[],
): Promise<RecipeReply | null> {
  const model = { ...dictationFields(dictation), categories: choices(categories) };
  return recipeOf(await ask("ParseRecipe", model));
}

/** A name for a list of these items, or empty. */
export async function suggestListName(items: readonly string[]): Promise<string> {
  return cleanText((await ask("SuggestListName", { items })).name);
}

export interface ScanDocumentResult {
  /** In lower case: "recipe", "receipt", "list", or anything else. */
  documentType: string;
  title: string;
  merchantName: string;
  items: (ParsedCartItem & { price: number | null })[];
  recipe: RecipeReply | null;
}

export async function scanDocument(
  { fileBase64, mediaType }: PickedFile,
  categories: readonly Choice[],
): Promise<ScanDocumentResult> {
  const model = { fileBase64, mediaType, categories: choices(categories) };
  const reply = await ask("ScanDocument", model);
  // `itemOf` reads the price too; setting it again gives each row the `number | null` type that
  // the result promises. The recipe must be checked first, since `recipeOf` reads its fields
  // straight away and would throw on null.
  return {
    documentType: cleanText(reply.documentType).toLowerCase(),
    title: cleanText(reply.title),
    merchantName: cleanText(reply.merchantName),
    items: namedRows(reply.items).map((row) => ({ ...itemOf(row), price: numberOf(row.price) })),
    recipe: isRecord(reply.recipe) ? recipeOf(reply.recipe) : null,
  };
}

type Fields = Record<string, unknown>;

/**
 * The operation's fields are wrapped in `model` here, so callers pass them bare.
 */
async function ask(operation: string, model: Fields): Promise<Fields> {
  const reply = await api.post(`/api/ai-assist/${operation}`, { model });
  return isRecord(reply) ? reply : {};
}

/**
 * Flattens a dictation into the request's fields; null gives all nulls, as for a picked file. A
 * session id takes the place of the base64 data, so a recording is never sent both ways, but the
 * media type goes along in either case.
 */
function dictationFields(dictation: Dictation | null) {
  const audio = dictation?.audio;
  return {
    text: dictation?.text ?? null,
    audioBase64: audio?.sessionId ? null : (audio?.base64 ?? null),
    mediaType: audio?.mediaType ?? null,
    audioSessionId: audio?.sessionId ?? null,
    language: dictation?.language ?? null,
  };
}

/**
 * Copies just these two fields, so other properties of the caller's objects stay out of the
 * request.
 */
const choices = (all: readonly Choice[]) => all.map(({ key, name }) => ({ key, name }));

const listOf = (value: unknown): unknown[] => (Array.isArray(value) ? value : []);
/**
 * Tests the cleaned name but returns the raw rows, because callers still read further fields from
 * them, such as `price` and `qty`.
 */
const namedRows = (value: unknown) => recordsOf(value).filter(({ name }) => cleanText(name));
const itemsOf = (value: unknown) => namedRows(value).map(itemOf);

/**
 * Accepts numbers and texts, with a decimal comma or point: "12,50" becomes "12.50" and then 12.5.
 * `parseFloat` ignores what follows the number, so "35 g" gives 35; "abc" gives NaN and so null,
 * as does a value of any other type.
 */
function numberOf(value: unknown): number | null {
  const number = typeof value === "string" ? Number.parseFloat(value.replace(",", ".")) : value;
  return typeof number === "number" && Number.isFinite(number) ? number : null;
}

/**
 * A numeric quantity is kept as it is, so 0 stays 0; a textual one is kept as text, and an empty
 * one becomes null.
 */
function itemOf({ name, quantity, unit, price, category, dish }: Fields): ParsedCartItem {
  return {
    name: cleanText(name),
    quantity: typeof quantity === "number" ? quantity : cleanText(quantity) || null,
    unit: cleanText(unit) || null,
    price: numberOf(price),
    category: cleanText(category) || null,
    dish: cleanText(dish) || null,
  };
}

/**
 * Steps may be plain texts or records with a `text` field; both end up as texts, and empty ones
 * are dropped.
 */
function recipeOf(reply: Fields): RecipeReply | null {
  const recipe = {
    name: cleanText(reply.name),
    emoji: cleanText(reply.emoji) || undefined,
    meal: cleanText(reply.meal) || undefined,
    timeMinutes: numberOf(reply.timeMinutes),
    servings: numberOf(reply.servings),
    ingredients: namedRows(reply.ingredients).map((row) => ({
      ...itemOf(row),
      qty: cleanText(row.qty) || undefined,
    })),
    steps: listOf(reply.steps)
      .map((step) => cleanText(isRecord(step) ? step.text : step))
      .filter(Boolean),
  };
  // A time, a meal or servings alone do not make a recipe: a reply with just `servings: 4` gives
  // null.
  return recipe.name || recipe.ingredients.length || recipe.steps.length ? recipe : null;
}
