import { beforeEach, expect, it, vi } from "vitest";
import { listOf, startWith } from "../../lists/testLists";
import { askToConfirm } from "../../shell/askToConfirm";
import { currentState } from "../../state/appState";
import { api } from "../../sync/api";
import { executeAppCommand } from "./appVoiceCommand";
import { chooseListDialog } from "./chooseListDialog";

vi.mock("./chooseListDialog");
vi.mock("../../shell/askToConfirm");

const post = vi.fn<typeof api.post>();

function say(reply: object) {
  post.mockResolvedValueOnce(reply);
  return executeAppCommand({ deviceText: "text", audio: null, audioIssue: null });
}

beforeEach(() => {
  vi.spyOn(api, "post").mockImplementation(post.mockReset());
  vi.mocked(chooseListDialog).mockReset().mockResolvedValue(null);
  vi.mocked(askToConfirm).mockResolvedValue(false);
  startWith([
    listOf("srv-9", [], { name: "Lidl", createdAt: "2026-01-01" }),
    listOf("srv-10", ["mléko"], { name: "Lidl sobota", createdAt: "2026-03-01" }),
    listOf("a", [], { name: "Čtvrtek", locked: true }),
    listOf("b", [], { name: "", sharedBy: "Petr" }),
  ]);
});

it.each<[object, string]>([
  [{ intent: "createList" }, "Košík založen"],
  [
    { intent: "unshareWithFamily", listName: "nový" },
    "Tohle je cizí košík — sdílet s rodinou smí jen majitel.",
  ],
  [{ intent: " openList ", listName: "lidl" }, "Otevírám Lidl"],
  [{ intent: "archiveList", listRef: "LAST" }, "Uloženo do historie: Lidl sobota"],
  [{ intent: "renameList", listName: "sobota", newName: "Hory" }, "Přejmenováno na Hory"],
  [{ intent: "deleteList", listName: "lidl" }, "Smazán Lidl"],
  [{ intent: "deleteList", listName: "sobota" }, "Zrušeno"],
  [{ intent: "deleteList", listName: "ctvrtek" }, "Košík Čtvrtek je zamčený, nejdřív ho odemkni."],
  [{ intent: "archiveList", listName: "nový seznam" }, "Cizí sdílený košík do historie neukládám."],
])("answers and counts %j", async (command, message) => {
  expect(await say(command)).toEqual({ kind: "done", message });
  expect(chooseListDialog).not.toHaveBeenCalled();
  expect(currentState().level.voiceCommands).toBe(1);
});

it.each<[object, number, string]>([
  [{ intent: "openList", listName: "Lid" }, 2, 'Který „Lid"?'],
  [{ intent: "openList", listName: "chata" }, 4, "Který košík?"],
  [{ intent: "archiveList", listRef: "current" }, 4, "Který košík?"],
])("asks which list %j means", async (command, choices, title) => {
  expect(await say(command)).toMatchObject({ message: expect.stringMatching(/^Nevím, který/) });
  expect(chooseListDialog).toHaveBeenCalledWith(
    expect.objectContaining({ length: choices }),
    title,
  );
  expect(currentState().lists).toHaveLength(4);
});

it("does not count an unknown intent, and hands the dictation back when the request fails", async () => {
  expect(await say({ intent: "constructor" })).toMatchObject({
    message: "Nerozuměl jsem příkazu.",
  });
  expect(currentState().level.voiceCommands).toBe(0);
  vi.spyOn(console, "warn").mockImplementationOnce(() => {});
  post.mockRejectedValueOnce(new Error("500"));
  expect(await say({})).toEqual({ kind: "fillCart" });
});
