import { ChevronDown } from "lucide-react";
import { Tooltip } from "radix-ui";
import { type ReactNode, useState } from "react";
import { type ChoiceProps, NativeSelect } from "../controls/rowControls";
import "./base";
import "./buttons.css";
import "./formParts.css";
import "./rows.css";
import "./settingsBlocks.css";

/** What a section of the desktop-v2 settings passes to `ask`. */
export interface SettingsConfirmRequest {
  title: string;
  text: string;
  /** Label of the confirm button. */
  ok: string;
  cancel?: string;
  icon?: ReactNode;
  /** Absent for the danger look. */
  tone?: "neutral";
  /** Runs after the dialog has closed. */
  onOk?: () => void;
}

export interface SettingsSectionProps {
  ask: (request: SettingsConfirmRequest) => void;
}

interface SettingsCardProps {
  title: string;
  hint?: string;
  /** Fades the lines and makes them inert. */
  dim?: boolean;
  children: ReactNode;
}

export function SettingsCard({ title, hint, dim = false, children }: SettingsCardProps) {
  return (
    <section className="ds-settings-card">
      <h2 className="ds-heading">{title}</h2>
      {hint && <p className="ds-muted">{hint}</p>}
      <div className="ds-card ds-rows" inert={dim}>
        {children}
      </div>
    </section>
  );
}

interface SettingsFieldProps {
  label: string;
  desc?: ReactNode;
  /** A tooltip, shown on hovering the label and on tabbing to the control. */
  info?: string;
  testId?: string;
  children?: ReactNode;
}

export function SettingsField({ label, desc, info, testId, children }: SettingsFieldProps) {
  const [tooltipOpen, setTooltipOpen] = useState(false);
  return (
    // biome-ignore lint/a11y/noStaticElementInteractions: only tracks the focus of its control
    <div
      className="ds-setting"
      data-testid={testId}
      onKeyUp={({ key }) => key === "Tab" && setTooltipOpen(true)}
      onBlur={() => setTooltipOpen(false)}
    >
      <Tooltip.Provider delayDuration={500} disableHoverableContent>
        <Tooltip.Root open={tooltipOpen && Boolean(info)} onOpenChange={setTooltipOpen}>
          <Tooltip.Trigger
            asChild
            onClick={(event) => {
              // A finger can't hover; by default a click would close the tooltip.
              event.preventDefault();
              setTooltipOpen(true);
            }}
          >
            <div className={info ? "ds-setting__text ds-setting__text--info" : "ds-setting__text"}>
              <b>{label}</b>
              {desc && <span className="ds-muted">{desc}</span>}
            </div>
          </Tooltip.Trigger>
          <Tooltip.Portal>
            <Tooltip.Content
              className="ds ds-setting__tooltip"
              side="bottom"
              align="start"
              sideOffset={6}
              collisionPadding={12}
            >
              {info}
            </Tooltip.Content>
          </Tooltip.Portal>
        </Tooltip.Root>
      </Tooltip.Provider>
      <div className="ds-setting__control">{children}</div>
    </div>
  );
}

export function SettingsSelect<Value extends string>({
  testId,
  ...choice
}: ChoiceProps<Value> & { testId?: string }) {
  return (
    <span className="ds-select">
      <NativeSelect {...choice} data-testid={testId} />
      <ChevronDown />
    </span>
  );
}

interface SettingsSwitchProps {
  id: string;
  on: boolean;
  onChange: (on: boolean) => void;
  /** The accessible name. */
  label: string;
}

export function SettingsSwitch({ id, on, onChange, label }: SettingsSwitchProps) {
  return (
    <button
      type="button"
      role="switch"
      className="ds-switch"
      aria-checked={Boolean(on)}
      aria-label={label}
      data-testid={`switch-${id}`}
      onClick={() => onChange(!on)}
    />
  );
}

interface SettingsButtonProps {
  onClick: () => void;
  testId?: string;
  danger?: boolean;
  disabled?: boolean;
  children: ReactNode;
}

export function SettingsButton({
  testId,
  danger = false,
  onClick,
  ...button
}: SettingsButtonProps) {
  return (
    <button
      type="button"
      className={danger ? "ds-button ds-button--danger" : "ds-button"}
      data-testid={testId}
      onClick={() => onClick()}
      {...button}
    />
  );
}
