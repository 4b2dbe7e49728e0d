/*
 * Supplies the common frame of the test pages, with navigation buttons that go through the app's
 * own hook and links that are ordinary anchors. The two kinds let a test move by route name or by
 * raw path.
 */
import { Page } from "framework7-react";
import type { ReactNode } from "react";
import { SubHeader } from "../../src/shell/navigation/SubHeader";
import { useNavigation } from "../../src/shell/navigation/useNavigation";

/** A small page for browser tests of the shell: a heading, the tabs, a way back and links by path. */
export function RigPage({ title, children }: { title: string; children?: ReactNode }) {
  const { navigate, tab, up } = useNavigation();
  return (
    <Page>
      <SubHeader title={title} />
      <h3>{title}</h3>
      <nav>
        <RigButton onPress={() => tab("home")}>Úvod</RigButton>
        <RigButton onPress={() => tab("basket")}>Košík</RigButton>
        <RigButton onPress={() => navigate("detail", { id: "a" })}>Seznam a</RigButton>
        <RigButton onPress={up}>Zpět</RigButton>
      </nav>
      {children}
    </Page>
  );
}

/**
 * Calls onPress without arguments, so functions passed directly, such as up, never receive the
 * click event as a parameter.
 */
export function RigButton({ onPress, children }: { onPress: () => void; children: ReactNode }) {
  return (
    <button type="button" className="btn" onClick={() => onPress()}>
      {children}
    </button>
  );
}

/**
 * Each path doubles as the React key, so the list must not contain duplicates.
 */
export function RigLinks({ to }: { to: string[] }) {
  return to.map((path) => (
    <p key={path}>
      <a href={path}>{path}</a>
    </p>
  ));
}
