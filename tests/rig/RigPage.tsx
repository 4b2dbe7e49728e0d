import { Page } from "framework7-react";
import { useAtomValue } from "jotai";
import type { ReactNode } from "react";
import { SubHeader } from "../../src/shell/navigation/SubHeader";
import { useNavigation } from "../../src/shell/navigation/useNavigation";
import { useCurrentRoute } from "../../src/shell/useCurrentRoute";
import { pageHeadersAtom } from "../../src/state/interfaceAtoms";

/** A small page for browser tests of the shell: a heading, the tabs, a way back and links by path. */
export function RigPage({ title, children }: { title: string; children?: ReactNode }) {
  const { navigate, tab, up } = useNavigation();
  return (
    <Page>
      <SubHeader title={title} />
      <RigTopBar />
      <h1>{title}</h1>
      <nav>
        <RigButton onPress={() => tab("home")}>Úvod</RigButton>
        <RigButton onPress={() => tab("basket")}>Košík</RigButton>
        <RigButton onPress={() => tab("community")}>Komunita</RigButton>
        <RigButton onPress={() => tab("calendar")}>Kalendář</RigButton>
        <RigButton onPress={() => navigate("detail", { id: "a" })}>Seznam a</RigButton>
        <RigButton onPress={up}>Zpět</RigButton>
      </nav>
      {children}
    </Page>
  );
}

/** Stands for the bar that shows the header of the current page. */
function RigTopBar() {
  const headers = useAtomValue(pageHeadersAtom);
  const path = useCurrentRoute()?.path ?? "";
  return <header>{headers[path]?.title}</header>;
}

export function RigButton({ onPress, children }: { onPress: () => void; children: ReactNode }) {
  return (
    <button type="button" className="btn" onClick={() => onPress()}>
      {children}
    </button>
  );
}

export function RigLinks({ to }: { to: string[] }) {
  return to.map((path) => (
    <p key={path}>
      <a href={path}>{path}</a>
    </p>
  ));
}
