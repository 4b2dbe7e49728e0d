import { Page } from "framework7-react";
import type { ReactNode } from "react";

/** A small page for browser tests of the shell: a heading and links by path. */
export function RigPage({ title, children }: { title: string; children?: ReactNode }) {
  return (
    <Page>
      <h1>{title}</h1>
      <nav>{children}</nav>
    </Page>
  );
}

export function RigLinks({ to }: { to: string[] }) {
  return to.map((path) => (
    <p key={path}>
      <a href={path}>{path}</a>
    </p>
  ));
}
