import { FabSatellite } from "../../controls/FabSatellite";
import { useHaptics } from "../../haptics/useHaptics";
import type { PageContext } from "../../navigation/pageContext";
import type { QuickAction } from "./quickActions";
import { useSituation } from "./useSituation";

interface SatellitesProps {
  page: PageContext;
  actions: readonly QuickAction[];
  offersImport: boolean;
  /** What the class of each button begins with; its place follows. */
  classes: string;
}

/** The round buttons with what can be done on this page. */
export function Satellites({ page, actions, offersImport, classes }: SatellitesProps) {
  const { impact } = useHaptics();
  const situation = useSituation(page, offersImport);

  return actions.map(({ place, label, hasTooltip, icon: Icon, ...action }, position) => {
    const target = action.target(situation);
    const name = typeof label === "string" ? label : label(situation);
    const { className = "", ...attributes } = action.attributes?.(situation) ?? {};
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
