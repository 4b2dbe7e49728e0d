import type { ReactNode } from "react";
import "./base";
import "./page.css";

interface PageToolbarProps {
  /** The title and its controls. */
  children?: ReactNode;
  /** Icon buttons first, the primary button last. */
  right?: ReactNode;
}

export function PageToolbar({ children, right }: PageToolbarProps) {
  return (
    <header className="ds-page-toolbar">
      {children}
      {right && <div className="ds-page-toolbar__right">{right}</div>}
    </header>
  );
}
