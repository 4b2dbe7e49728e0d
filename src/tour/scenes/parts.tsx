import type { ComponentProps, ReactNode } from "react";
import "./parts.css";

/** The 360 × 290 canvas of a scene. */
export function Scene({ className = "", ...rest }: ComponentProps<"div">) {
  return <div className={`scene ${className}`} {...rest} />;
}

/** A block that fades and slides in while it is on, and out again. It always keeps its place. */
export function Reveal({ on, className = "", ...rest }: { on: boolean } & ComponentProps<"div">) {
  return <div className={`scene-reveal ${className}`} data-on={on} {...rest} />;
}

/** A remark at the bottom of the stage, in the look of a toast. */
export function Note({ on, children }: { on: boolean; children: ReactNode }) {
  return (
    <Reveal on={on} className="scene-note">
      {children}
    </Reveal>
  );
}

interface LabelProps {
  /** An emoji or an icon. */
  icon?: ReactNode;
  name: ReactNode;
  meta?: ReactNode;
  /** Rendered at the right end. */
  children?: ReactNode;
}

function Label({ icon, name, meta, children }: LabelProps) {
  return (
    <>
      {icon && (
        <span className="scene-icon" aria-hidden>
          {icon}
        </span>
      )}
      <span className="scene-label">
        <b>{name}</b>
        {meta && <small>{meta}</small>}
      </span>
      {children}
    </>
  );
}

export function Heading(props: LabelProps) {
  return (
    <div className="scene-heading">
      <Label {...props} />
    </div>
  );
}

interface RowProps extends LabelProps {
  /** Given, the row has a tick ring. */
  done?: boolean;
  /** Rises into place when it is mounted. */
  enters?: boolean;
  /** Identifies the row for `useFlipMove`. */
  itemId?: string;
}

export function Row({ done, enters, itemId, ...label }: RowProps) {
  return (
    <div
      className={enters ? "scene-row scene-enter" : "scene-row"}
      data-done={done}
      data-item-id={itemId}
    >
      <Label {...label} />
    </div>
  );
}

export function Tabs({ tabs, current }: { tabs: readonly string[]; current?: string }) {
  return (
    <div className="scene-tabs">
      {tabs.map((tab) => (
        <span key={tab} data-on={tab === current}>
          {tab}
        </span>
      ))}
    </div>
  );
}
