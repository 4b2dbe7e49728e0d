import { Page } from "framework7-react";
import { useAtomValue } from "jotai";
import { appStateAtom } from "../../state/appState";

export default function HomePage() {
  const { lists } = useAtomValue(appStateAtom);
  return (
    <Page>
      {lists.map((list) => (
        <p key={list.id}>{list.name}</p>
      ))}
    </Page>
  );
}
