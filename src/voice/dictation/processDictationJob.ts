/*
 * Takes one recorded dictation to its outcome. The page it was recorded on, and failing that the
 * words themselves, decide whether it becomes a recipe, map places, an app command or list items.
 * Recipes are saved here right away, while places and dishes come back in the outcome to be
 * confirmed. Expected failures return as outcomes with a text for the user, and unexpected errors
 * are turned into the same shape at the entry point. Dictations without a target list share a
 * batch object, through which a later one finds the list that an earlier one created.
 */
import { atom } from "jotai";
import { builtInMapSymbols } from "../../catalogue/mapSymbols";
import { currentCategories } from "../../catalogue/useCategories";
import { resolveMapPlaces } from "../../map/resolveMapPlaces";
import { recipeOperations } from "../../recipes/recipeOperations";
import { appStore, currentState } from "../../state/appState";
import type { ResolvedMapPlace } from "../../state/dictationPreview";
import { queueToast } from "../../state/toast";
import { parseMapPlaces, parseRecipe } from "../../sync/calls/dictation";
import { DeadlineError, withDeadline } from "../../utils/deadline";
import { foldSearchText } from "../../utils/foldSearchText";
import { forSameAccount } from "../account";
import { executeAppCommand } from "../commands/appVoiceCommand";
import { openResult } from "../openResult";
import { createDictationProgress, type ServerProgress } from "../progress";
import { dictationOf, isEmptyDictation, type VoiceIntakeResult } from "../recording/useVoiceIntake";
import {
  dictationDeadlineMs,
  dictationTimeoutMessage,
  recipeCreatedText,
  recipeExtendedText,
  voiceIssueText,
} from "../voiceTexts";
import { addActiveList } from "./newList";
import {
  type DictationTarget,
  finalize,
  type ListOutcome,
  type PendingDictation,
} from "./voiceCartSync";

/** The page on which the dictation was recorded. */
export interface DictationContext {
  inRecipe: boolean;
  /**
   * Null on a recipe page means that the dictation creates a new recipe instead of extending one.
   */
  recipeDetailId: string | null;
  inMap: boolean;
  appControl: boolean;
  targetListId: string | null;
  /** Shared by dictations that follow each other without a target, so that they fill one new list. */
  batch: { listId: string | null };
}

export interface DictationJob {
  transcripts: VoiceIntakeResult;
  ctx: DictationContext;
  expectedMs: number;
}

export type DictationOutcome =
  | ListOutcome
  | { kind: "message"; text: string }
  | { kind: "dishes"; pending: PendingDictation }
  | { kind: "places"; places: ResolvedMapPlace[] };

/** The server's progress on the list dictation that is being processed. */
export const jobProgressAtom = atom<ServerProgress | null>(null);

const progress = createDictationProgress((next) => appStore.set(jobProgressAtom, next));

/** Never rejects. The deadline does not stop the work: a late reply is still applied. */
export async function processDictationJob(job: DictationJob): Promise<DictationOutcome> {
  try {
    // The race ends only the wait. After the deadline the queue can move on while the routed work
    // continues, though its return value is no longer used.
    return await withDeadline(route(job), dictationDeadlineMs, dictationTimeoutMessage);
  } catch (error) {
    console.warn("[FabVoice] zpracování diktátu selhalo", error);
    // Only the deadline's message is meant for the user; the text of any other error goes to the
    // console alone.
    return failure(
      error instanceof DeadlineError ? error.message : "⚠️ Diktát se nepodařilo dokončit",
    );
  } finally {
    // Runs on success, failure and timeout alike, so the progress of one job is not left showing
    // for the next.
    progress.end();
  }
}

const failure = (text: string): DictationOutcome => ({ kind: "failure", text });

async function route({ transcripts, ctx }: DictationJob): Promise<DictationOutcome> {
  // The order matters: a recipe page wins over the map, and both win over app control, so what is
  // said there is not taken for a command.
  if (ctx.inRecipe) return dictateRecipe(transcripts, ctx.recipeDetailId);
  if (ctx.inMap) return dictatePlaces(transcripts);
  if (ctx.appControl) {
    // Any result other than these two falls through, and the dictation is treated as list items.
    const result = await executeAppCommand(transcripts);
    if (result.kind === "done") return { kind: "message", text: result.message || "Hotovo" };
    // Without app control no command is looked for, and the wording on the device alone can turn
    // the dictation into a recipe.
    if (result.kind === "createRecipe") return dictateRecipe(transcripts, null);
  } else if (isRecipeDictation(transcripts.deviceText)) return dictateRecipe(transcripts, null);

  const progressId = progress.begin({ hasAudio: transcripts.audio !== null });
  return finalize(transcripts, targetOf(ctx), progressId);
}

function targetOf({ targetListId, batch }: DictationContext): DictationTarget {
  if (targetListId) return { listId: targetListId };
  // The user may have deleted the batch's list, also while the server was reading.
  const existing = () => currentState().lists.find(({ id }) => id === batch.listId)?.id ?? null;
  return {
    listId: existing(),
    // Looks again before creating. If two dictations in a row have no target, the first stores its
    // new list in the batch and the second reuses it; if that list was deleted in between, a new
    // one takes its place. After a failed creation the batch holds null, so the next call tries
    // again.
    ensureList(title) {
      batch.listId = existing() ?? createDictationList(title);
      return batch.listId;
    },
  };
}

export function isRecipeDictation(text: string): boolean {
  // Matches whole words only, using letter classes because `\b` knows just ASCII letters.
  // "recepty" matches, but "receptura" does not, as more letters follow every ending that fits.
  const word = /(?:^|\P{L})recept(?:y|u|em|ech)?(?!\p{L})/u;
  // Does not check what follows, so after one of these openings a longer word starting with
  // "recept" counts as well.
  const phrase = /\b(?:zaloz|novy|to\s+je)\s+recept/;
  return [word, phrase].some((pattern) => pattern.test(foldSearchText(text)));
}

function createDictationList(title: string): string | null {
  const id = addActiveList({ name: title });
  if (id) openResult("detail", id);
  return id;
}

function nothingHeard(intake: VoiceIntakeResult, text: string): DictationOutcome {
  // A device error is the most specific cause, so it comes before a bad recording, and the
  // caller's text is the last resort.
  if (intake.deviceError) return failure(`⚠️ ${voiceIssueText(intake)}`);
  return failure(intake.audioIssue ? "Nahrávka je tichá nebo se nepodařila. Zkus to znovu." : text);
}

async function dictateRecipe(
  intake: VoiceIntakeResult,
  recipeId: string | null,
): Promise<DictationOutcome> {
  if (isEmptyDictation(intake)) return nothingHeard(intake, "Neslyšel jsem žádný recept.");
  const recipe = await forSameAccount(parseRecipe(dictationOf(intake), currentCategories()));
  if (!recipe) return failure("Z nahrávky se nepodařilo sestavit recept. Řekni suroviny i postup.");

  if (recipeId) {
    const added = recipeOperations.appendParsed(recipeId, recipe);
    if (!added) return failure("Recept se nepodařilo doplnit.");
    // The recipe was found but gained nothing, which is reported as a failure so that the user
    // does not take it for an addition.
    if (!added.ingredients && !added.steps)
      return failure("Z nahrávky nebylo co do receptu přidat.");
    const text = recipeExtendedText(added);
    queueToast(`${text} ✓`);
    return { kind: "message", text };
  }

  const id = recipeOperations.createFromParsed(recipe);
  const text = recipeCreatedText(recipe.name);
  queueToast(`${text} ✨`);
  // The new recipe is opened by the id that saving returned, so it has to be created first.
  openResult("recipeDetail", id);
  return { kind: "message", text };
}

async function dictatePlaces(intake: VoiceIntakeResult): Promise<DictationOutcome> {
  if (isEmptyDictation(intake)) return nothingHeard(intake, "Neslyšel jsem žádné místo.");
  // The user's own symbols join the built-in ones, and the same set serves both the parsing and
  // the resolving.
  const symbols = [...builtInMapSymbols, ...currentState().mapSymbols];
  const parsed = await parseMapPlaces(dictationOf(intake), symbols);
  if (!parsed.length) return failure("Z nahrávky se nepodařilo rozpoznat žádné místo.");
  // Read after the server's reply, so places added during the wait are taken into account.
  const existing = currentState().mapPlaces;
  const found = await resolveMapPlaces(parsed, { symbols, existing });
  // Nothing is put on the map yet; the places are added once the user confirms the preview.
  return "failure" in found ? failure(found.failure) : { kind: "places", places: found.places };
}
