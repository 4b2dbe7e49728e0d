import { achievementOperations } from "../../insights/useAchievements";
import { archiveList } from "../../lists/archiveList";
import { listOperations } from "../../lists/listOperations";
import { publishedRemovalNote } from "../../lists/publishedRemovalNote";
import { isRemovable } from "../../lists/rules/change";
import { familyListSharing } from "../../sharing/familyListSharing";
import { askToConfirm } from "../../shell/askToConfirm";
import { mainRouter } from "../../shell/navigation/mainView";
import { navigation } from "../../shell/navigation/useNavigation";
import { appStore } from "../../state/appState";
import { defaultNewListName } from "../../state/listConstants";
import { liveItems } from "../../state/listModel/itemTree";
import { listsAtom } from "../../state/listModel/listAtoms";
import { networkAtom } from "../../state/network";
import { prefsAtom, voiceAtom } from "../../state/prefs";
import type { ShoppingList } from "../../state/types";
import { type AppCommandIntent, parseAppCommand } from "../../sync/calls/dictation";
import { forSameAccount } from "../account";
import { addActiveList } from "../dictation/newList";
import { dictationOf, isEmptyDictation, type VoiceIntakeResult } from "../recording/useVoiceIntake";
import { voiceIssueText } from "../voiceTexts";
import { chooseListDialog } from "./chooseListDialog";
import { displayName, findSpokenList } from "./findSpokenList";

/** The last two hand the dictation back: it is no command, but items or a recipe. */
type AppCommandResult =
  { kind: "done"; message: string } | { kind: "fillCart" } | { kind: "createRecipe" };

/**
 * Not reached at present, since `voiceAtom` always reads the mode "cart". Carries out a spoken
 * command on the user's lists. It may wait for the user in a dialog.
 */
export async function executeAppCommand(intake: VoiceIntakeResult): Promise<AppCommandResult> {
  if (isEmptyDictation(intake)) {
    const hasReason = intake.audioIssue || intake.deviceError;
    const message = hasReason ? voiceIssueText(intake) : "Neslyšel jsem žádný příkaz.";
    return { kind: "done", message };
  }
  const command = appStore.get(networkAtom).connected && (await readCommand(intake));
  if (!command || command.intent === "fillCart") return { kind: "fillCart" };
  if (command.intent === "createRecipe") return { kind: "createRecipe" };

  const reply = await carryOut(command);
  const message = reply ?? (command.message || "Nerozuměl jsem příkazu.");
  speakText(message, appStore.get(voiceAtom).tts);
  if (reply !== null) achievementOperations.recordVoiceCommand();
  return { kind: "done", message };
}

const currentLists = () => appStore.get(listsAtom);

function listOnScreen(): ShoppingList | null {
  const id = mainRouter()?.currentRoute.params.id;
  return currentLists().find((list) => list.id === id) ?? null;
}

async function readCommand(intake: VoiceIntakeResult): Promise<AppCommandIntent | null> {
  const request = {
    ...dictationOf(intake),
    listNames: currentLists().map(displayName),
    currentListName: listOnScreen()?.name,
  };
  try {
    return await forSameAccount(parseAppCommand(request));
  } catch (error) {
    console.warn("[useAppVoiceCommand] parse failed", error);
    return null;
  }
}

/** The reply, or null for an intent that the app does not know. */
async function carryOut(command: AppCommandIntent): Promise<string | null> {
  if (command.intent === "createList") return createList(command.newName || defaultNewListName);
  const listCommand = listCommands.get(command.intent);
  if (!listCommand) return null;
  const { run, notFound, removes = false } = listCommand;
  const match = findSpokenList(command, {
    lists: currentLists(),
    current: listOnScreen(),
    removes,
  });
  const list = "list" in match ? match.list : await chooseListDialog(match.choices, match.title);
  return list ? run(list, command) : command.message || notFound;
}

interface ListCommand {
  run(list: ShoppingList, command: AppCommandIntent): string | Promise<string>;
  notFound: string;
  removes?: boolean;
}

const notOwnerText = "Tohle je cizí košík — sdílet s rodinou smí jen majitel.";
const lockedText = (list: ShoppingList) => `Košík ${list.name} je zamčený, nejdřív ho odemkni.`;
const cancelledText = "Zrušeno";

const listCommands = new Map(
  Object.entries<ListCommand>({
    openList: { run: openList, notFound: "Nevím, který košík otevřít." },
    renameList: { run: renameList, notFound: "Nevím, který košík přejmenovat." },
    deleteList: { run: deleteList, notFound: "Nevím, který košík smazat.", removes: true },
    archiveList: {
      run: moveToHistory,
      notFound: "Nevím, který košík uložit do historie.",
      removes: true,
    },
    shareWithFamily: {
      run: (list) => (list.sharedBy ? notOwnerText : familyListSharing.shareWithMyFamily(list)),
      notFound: "Nevím, který košík nasdílet rodině.",
    },
    unshareWithFamily: {
      run: (list) => (list.sharedBy ? notOwnerText : familyListSharing.unshareFromFamilies(list)),
      notFound: "Nevím, u kterého košíku zrušit sdílení.",
    },
  }),
);

function createList(name: string): string {
  const id = addActiveList({ name });
  if (id) navigation.navigate("detail", { id });
  return name === defaultNewListName ? "Košík založen" : `Založen košík ${name}`;
}

function openList({ id, name }: ShoppingList): string {
  listOperations.setActive(id);
  navigation.navigate("detail", { id });
  return `Otevírám ${name || "košík"}`;
}

function renameList(list: ShoppingList, { newName }: AppCommandIntent): string {
  if (!newName) return "Neřekl jsi nový název.";
  if (list.locked) return lockedText(list);
  return listOperations.renameList(list.id, newName).ok
    ? `Přejmenováno na ${newName}`
    : cancelledText;
}

async function deleteList(list: ShoppingList): Promise<string> {
  if (!isRemovable(list)) return lockedText(list);
  const isGone = (await confirmRemoval(list)) && takeAway(list, listOperations.removeList);
  return isGone ? `${list.sharedBy ? "Skryt" : "Smazán"} ${list.name}` : cancelledText;
}

async function confirmRemoval(list: ShoppingList): Promise<boolean> {
  if (list.sharedBy) {
    return askToConfirm({
      title: "Skrýt sdílený seznam",
      text: `Seznam „${list.name}“ ti sdílí ${list.sharedBy}. Odebere se jen u tebe, ostatním zůstane.`,
      confirm: "Skrýt",
      deletes: true,
    });
  }
  const note = publishedRemovalNote(list);
  const isEmpty = !liveItems(list.items).length;
  if (isEmpty && !note && appStore.get(prefsAtom).deleteEmptyNoConfirm) return true;
  return askToConfirm({
    title: "Odstranit seznam",
    text: `Opravdu odstranit seznam „${list.name}“? Přesune se do koše, odkud ho můžeš vrátit.${note}`,
    confirm: "Odstranit",
    deletes: true,
  });
}

function moveToHistory(list: ShoppingList): string {
  if (list.sharedBy) return "Cizí sdílený košík do historie neukládám.";
  if (list.locked) return lockedText(list);
  return takeAway(list, archiveList)
    ? `Uloženo do historie: ${list.name || "košík"}`
    : cancelledText;
}

/** Runs an operation after which the list is gone, and leaves the list's page. */
function takeAway({ id }: ShoppingList, operation: (id: string) => { ok: boolean }): boolean {
  const isOnScreen = listOnScreen()?.id === id;
  const { ok } = operation(id);
  if (ok && isOnScreen) navigation.navigate("home");
  return ok;
}

function speakText(text: string, enabled: boolean): void {
  if (!enabled || !text) return;
  try {
    speechSynthesis.cancel();
    speechSynthesis.speak(Object.assign(new SpeechSynthesisUtterance(text), { lang: "cs-CZ" }));
  } catch {
    // Without speech synthesis the reply is only shown.
  }
}
