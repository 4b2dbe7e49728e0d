import { FabSatellite } from "../../controls/FabSatellite";
import { useHaptics } from "../../haptics/useHaptics";
import type { PageContext } from "../../navigation/pageContext";
import type { QuickAction } from "./quickActions";
import { useQuickActionContext } from "./useQuickActionContext";

interface SatellitesProps {
  page: PageContext;
  actions: readonly QuickAction[];
  offersImport: boolean;
  /** Class name prefix; each action's `place` is appended. */
  classes: string;
}

/** The quick action buttons of the current page. */
export function Satellites({ page, actions, offersImport, classes }: SatellitesProps) {
  const { impact } = useHaptics();
  const context = useQuickActionContext(page, offersImport);

  return actions.map(({ place, label, hasTooltip, icon: Icon, ...action }, position) => {
    const target = action.target(context);
    const name = typeof label === "string" ? label : label(context);
    const { className = "", ...attributes } = action.attributes?.(context) ?? {};
    return (
      <FabSatellite
        key={position}
        show={Boolean(target)}
        className={`${classes}${place} ${className}`}
        aria-label={name}
        title={hasTooltip ? name : undefined}
        onClick={() => {
          if (!target) return;
          impact();
          target();
        }}
        {...attributes}
      >
        <Icon />
      </FabSatellite>
    );
  });
}
