import { findCategory } from "../../catalogue/categoryNamed";
import { currentCategories } from "../../catalogue/useCategories";
import { recipeOperations } from "../../recipes/recipeOperations";
import { importSource } from "../../state/listConstants";
import { otherCategory } from "../../state/listModel/categoryLevels";
import { parsedQtyText, quantityText } from "../../state/listModel/quantity";
import { type ScanDocumentResult, scanDocument } from "../../sync/calls/dictation";
import { forSameAccount } from "../account";
import { addActiveList, addAndCategorize, autoNameList } from "../dictation/newList";
import { openResult } from "../openResult";
import { countedItems, recipeCreatedText, recipeExtendedText } from "../voiceTexts";
import type { ScanSource } from "./pickDocument";
import { useDocumentReader } from "./useDocumentReader";

/** A new list or recipe is being opened by then; an extended recipe is the one on screen. */
export type DocumentScanOutcome =
  | { kind: "receipt" | "list"; count: number }
  | { kind: "recipe"; name: string }
  | { kind: "appended"; ingredients: number; steps: number };

const scanSheet = "importList";
const failedText = "Rozpoznání se nepovedlo. Zkus to znovu.";

/** Turns a photographed or chosen receipt, list or recipe into records. */
export function useDocumentScan() {
  const { busy, status, read } = useDocumentReader({
    signedOut: "Skenování vyžaduje přihlášení.",
    failed: failedText,
    warning: "[useDocumentScan] scan failed",
  });

  /** With `recipeId`, a scanned recipe is added to that one. */
  const scanFrom = (source: ScanSource, { recipeId }: { recipeId?: string } = {}) =>
    read<DocumentScanOutcome>(source, async (file, setStatus) => {
      setStatus("👀 Čtu dokument…");
      const scanned = await forSameAccount(scanDocument(file, currentCategories()));
      const type = scanned.documentType;
      if (type === "recipe") return saveRecipe(scanned, recipeId);
      if (type === "receipt" || type === "list") return saveList(scanned, type);
      return "Dokument nešel rozpoznat. Zkus ostřejší fotku nebo jiný soubor.";
    });

  return { busy, status, scanFrom };
}

function saveRecipe(
  { recipe, title }: ScanDocumentResult,
  recipeId: string | undefined,
): DocumentScanOutcome | string {
  if (!recipe) return "Recept se z dokumentu nepodařilo sestavit.";
  if (recipeId) {
    const added = recipeOperations.appendParsed(recipeId, recipe);
    if (!added) return "Recept se nepodařilo doplnit.";
    if (!added.ingredients && !added.steps) return "Z dokumentu nebylo co do receptu přidat.";
    return { kind: "appended", ...added };
  }
  openResult("recipeDetail", recipeOperations.createFromParsed(recipe), scanSheet);
  return { kind: "recipe", name: recipe.name || title };
}

function saveList(
  { items, title, merchantName }: ScanDocumentResult,
  kind: "receipt" | "list",
): DocumentScanOutcome | string {
  if (!items.length) {
    return `${kind === "receipt" ? "Z účtenky" : "Ze seznamu"} nevypadly žádné položky.`;
  }
  const shop = merchantName ? { shop: merchantName } : {};
  const id = addActiveList({ name: title || merchantName, ...shop });
  const rows = items.map((item) => ({
    name: item.name,
    qty: parsedQtyText(item) || (item.quantity === null ? "" : quantityText(0, item.unit)),
    category: findCategory(item.category ?? "", currentCategories())?.key ?? otherCategory,
    price: item.price,
    source: importSource,
  }));
  if (!id || !addAndCategorize(id, rows).ok) return failedText;
  autoNameList(id, "useDocumentScan");
  openResult("detail", id, scanSheet);
  return { kind, count: rows.length };
}

/** The toast of a scan. `fromList` is how the screen names a scanned list as the origin. */
export function scanOutcomeText(outcome: DocumentScanOutcome, fromList = ""): string {
  if (outcome.kind === "appended") return `${recipeExtendedText(outcome)} 📷`;
  if (outcome.kind === "recipe") return `${recipeCreatedText(outcome.name)} ✨`;
  const origin = outcome.kind === "receipt" ? "z účtenky" : fromList;
  return ["Nový košík ·", countedItems(outcome.count), origin, "📷"].filter(Boolean).join(" ");
}
