import type { ComponentProps, ReactNode } from "react";
import "./DeskColumns.css";

/** A page of the classic desktop: `SideSection`s at the left of a titled main column. */
export function DeskColumns(props: { side: ReactNode; title: string; children: ReactNode }) {
  return (
    <div className="desk-columns">
      <aside>{props.side}</aside>
      <Section title={props.title}>{props.children}</Section>
    </div>
  );
}

function Section({ title, children }: { title: string; children: ReactNode }) {
  return (
    <section>
      <div className="section-title">
        <h2>{title}</h2>
      </div>
      {children}
    </section>
  );
}

export function SideSection({ title, children }: { title: string; children: ReactNode }) {
  return (
    <Section title={title}>
      <div className="pane desk-columns-rows">{children}</div>
    </Section>
  );
}

interface SideRowProps extends ComponentProps<"button"> {
  icon?: ReactNode;
  label: string;
  count?: number;
}

export function SideRow({ icon, label, count, ...button }: SideRowProps) {
  return (
    <button type="button" className="desk-columns-row" {...button}>
      {icon && <span aria-hidden>{icon}</span>}
      <span className="set-text set-label">{label}</span>
      {count !== undefined && <span className="set-value num">{count}</span>}
    </button>
  );
}
