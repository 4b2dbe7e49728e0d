import { type ReactNode, useState } from "react";
import { ChevronRightIcon } from "../icons";
import { Toggle } from "./Toggle";
import "./SettingsRow.css";

export interface SettingsRowProps {
  icon: ReactNode;
  /** Tint of the icon tile. */
  iconClass?: "sky" | "peach" | "green";
  label: string;
  hint?: ReactNode;
  /** The current choice, shown before the arrow. */
  value?: string;
  /** A tip that the first tap opens; `onClick` then runs on the second tap. */
  info?: string;
  danger?: boolean;
  arrow?: boolean;
  onClick?: () => void;
  /** Disables the row's own button, not its control. */
  disabled?: boolean;
  /** Shown at the right end of the row. */
  control?: ReactNode;
  /** A press anywhere on the row presses its control, unless the row is a button itself. */
  pressesControl?: boolean;
  /** Shown below the label. */
  children?: ReactNode;
}

export function SettingsRow({
  icon,
  iconClass,
  label,
  hint,
  value,
  info,
  danger = false,
  arrow = false,
  onClick,
  disabled,
  control,
  pressesControl = false,
  children,
}: SettingsRowProps) {
  const [tipOpen, setTipOpen] = useState(false);
  const press = () => {
    if (info && !(tipOpen && onClick)) setTipOpen(!tipOpen);
    else onClick?.();
  };
  const isButton = Boolean(info || onClick);
  const Head = pressesControl && !isButton ? "label" : "div";
  const texts = (
    <>
      <span className="set-icon" data-tint={iconClass} aria-hidden="true">
        {icon}
      </span>
      <span className="set-text">
        <span className="set-label">{label}</span>
        {hint && <span className="set-hint">{hint}</span>}
      </span>
      {value && <span className="set-value">{value}</span>}
    </>
  );
  return (
    <div className={danger ? "set-row settings-row is-danger" : "set-row settings-row"}>
      <Head className="set-head">
        {isButton ? (
          <button
            type="button"
            className="settings-row-main"
            aria-expanded={info ? tipOpen : undefined}
            disabled={disabled}
            onClick={press}
          >
            {texts}
          </button>
        ) : (
          <div className="settings-row-main">{texts}</div>
        )}
        {control && <div className="settings-row-control">{control}</div>}
        {arrow && <ChevronRightIcon className="set-arrow" />}
      </Head>
      {info && tipOpen && (
        <p className="set-tip" role="note">
          {info}
        </p>
      )}
      {children && <div className="set-body">{children}</div>}
    </div>
  );
}

interface SwitchRowProps extends Omit<SettingsRowProps, "control" | "pressesControl"> {
  on: boolean;
  onToggle: (on: boolean) => void;
  /** The switch's accessible name, if the row's label doesn't say what it does. */
  switchLabel?: string;
  /** Disables the switch; the row's tip can still be opened. */
  disabled?: boolean;
}

export function SwitchRow({ on, onToggle, switchLabel, disabled, ...row }: SwitchRowProps) {
  return (
    <SettingsRow
      {...row}
      pressesControl
      control={
        <Toggle
          on={on}
          onToggle={onToggle}
          ariaLabel={switchLabel ?? row.label}
          disabled={disabled}
        />
      }
    />
  );
}

interface SettingsGroupProps {
  title?: string;
  /** A muted line between the title and the rows. */
  hint?: ReactNode;
  /** Fades the rows and makes them inert. */
  dim?: boolean;
  children: ReactNode;
}

/** A section title with its pane of rows. */
export function SettingsGroup({ title, hint, dim = false, children }: SettingsGroupProps) {
  return (
    <section className="settings-group">
      {title && (
        <div className="section-title">
          <h2>{title}</h2>
        </div>
      )}
      {hint && <p className="settings-group-hint">{hint}</p>}
      <div className="pane row-group" inert={dim}>
        {children}
      </div>
    </section>
  );
}

/** A muted remark under a group. */
export function SettingsNote({ children }: { children: ReactNode }) {
  return <p className="settings-note">{children}</p>;
}
