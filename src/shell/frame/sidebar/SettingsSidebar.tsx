import { useAtom } from "jotai";
import { ChevronLeft } from "lucide-react";
import { Fragment } from "react";
import { settingsSectionAtom, settingsSections } from "../../../settings/v2/settingsSections";
import { useHaptics } from "../../haptics/useHaptics";
import { useNavigation } from "../../navigation/useNavigation";
import { SidebarNavRow } from "./SidebarNavRow";

/** Replaces the main sidebar on the settings page. */
export function SettingsSidebar() {
  const [openId, setOpenId] = useAtom(settingsSectionAtom);
  const { up } = useNavigation();
  const { impact } = useHaptics();
  return (
    <aside className="ds ds-sidebar" aria-label="Menu nastavení" data-testid="settings-sidebar">
      <button
        type="button"
        className="ds-nav-row ds-sidebar__back"
        data-testid="settings-back-btn"
        onClick={() => {
          impact();
          up();
        }}
      >
        <ChevronLeft />
        <span className="ds-nav-row__label">Zpět do aplikace</span>
      </button>
      <nav className="ds-sidebar__scroll">
        {settingsSections.map(({ group, entries }) => (
          <Fragment key={group}>
            <p className="ds-nav-group">{group}</p>
            {entries.map(({ id, label, Icon }) => (
              <SidebarNavRow
                key={id}
                menu="settings"
                id={id}
                label={label}
                icon={<Icon />}
                active={id === openId}
                onClick={() => {
                  impact();
                  setOpenId(id);
                }}
              />
            ))}
          </Fragment>
        ))}
      </nav>
    </aside>
  );
}
