/*
 * Shows one description three ways at once: in an editor, as rendered markdown and in a read-only
 * editor. Typing in the first writes to the app's state, from which all three are drawn again, so
 * they can be compared. The item id is used only by the item editor below them.
 */
import { useAtom } from "jotai";
import { MarkdownText } from "../../../../src/shell/richtext/MarkdownText";
import { RichTextEditor } from "../../../../src/shell/richtext/RichTextEditor";
import { richTextMaxLength } from "../../../../src/shell/richtext/richText";
import { appStateAtom } from "../../../../src/state/appState";
import { RigItemEditor } from "../../RigItemEditor";
import { RigLinks, RigPage } from "../../RigPage";

/** The description of a list, as it is written and as it is read. */
export default function ItemDetailPage({ id, itemId }: { id: string; itemId: string }) {
  const [state, setState] = useAtom(appStateAtom);
  // Undefined when no list has this id or the list has no description.
  const description = state.lists.find((list) => list.id === id)?.description;
  // Builds on the latest state and replaces only the matching list, so an unknown id leaves every
  // list as it was.
  const setDescription = (markup: string) =>
    setState((before) => ({
      ...before,
      lists: before.lists.map((list) => (list.id === id ? { ...list, description: markup } : list)),
    }));
  return (
    <RigPage title="Popis">
      <RichTextEditor
        value={description}
        onChange={setDescription}
        placeholder="K čemu je tenhle košík?"
        maxLength={richTextMaxLength}
      />
      <article>
        <MarkdownText text={description} />
      </article>
      <RichTextEditor value={description} readOnly />
      <RigItemEditor listId={id} itemId={itemId} />
      <RigLinks to={["/"]} />
    </RigPage>
  );
}
