import { Check } from "lucide-react";
import { ChevronLeftLineIcon, ChevronRightIcon } from "../shell/icons";
import {
  type BottomNavModuleId,
  bottomNavModuleIds,
  bottomNavModules,
  chosenBottomNavModules,
  communityTabId,
  maxBottomNavModules,
} from "../shell/routes/bottomNavModules";
import "./BottomNavPicker.css";

const offeredIds = bottomNavModuleIds.filter((id) => id !== communityTabId);

interface BottomNavPickerProps {
  value: string[];
  onChange: (modules: string[]) => void;
}

export function BottomNavPicker({ value, onChange }: BottomNavPickerProps) {
  const chosen = chosenBottomNavModules({ bottomNavModules: value });
  const without = (id: BottomNavModuleId) => chosen.filter((other) => other !== id);
  const moveTo = (id: BottomNavModuleId, index: number) => {
    const modules = without(id);
    modules.splice(index, 0, id);
    onChange(modules);
  };

  return (
    <div className="pane row-group nav-picker" role="group" aria-label="Moduly spodního menu">
      <FixedRow emoji="🏠" label="Domů" mark="vždy" />
      <FixedRow {...bottomNavModules[communityTabId]} mark="uprostřed" />
      {offeredIds.map((id) => {
        const { emoji, label } = bottomNavModules[id];
        const index = chosen.indexOf(id);
        const isChosen = index >= 0;
        const isOverLimit = !isChosen && chosen.length >= maxBottomNavModules;
        return (
          <div key={id} className="set-row">
            <button
              type="button"
              className="set-head"
              aria-pressed={isChosen}
              disabled={isOverLimit}
              title={isOverLimit ? `Nejvíc ${maxBottomNavModules} modulů vedle Domů` : undefined}
              onClick={() => onChange(isChosen ? without(id) : [...chosen, id])}
            >
              <ModuleName emoji={emoji} label={label} />
              {isChosen && <span className="nav-picker-position num">{index + 1}</span>}
              <span className="nav-picker-check">{isChosen && <Check />}</span>
            </button>
            {isChosen && chosen.length > 1 && (
              <div className="nav-picker-moves">
                <button
                  type="button"
                  className="icon-btn"
                  aria-label={`Posunout ${label} doleva`}
                  disabled={index === 0}
                  onClick={() => moveTo(id, index - 1)}
                >
                  <ChevronLeftLineIcon />
                </button>
                <button
                  type="button"
                  className="icon-btn"
                  aria-label={`Posunout ${label} doprava`}
                  disabled={index === chosen.length - 1}
                  onClick={() => moveTo(id, index + 1)}
                >
                  <ChevronRightIcon />
                </button>
              </div>
            )}
          </div>
        );
      })}
    </div>
  );
}

interface ModuleNameProps {
  emoji: string;
  label: string;
}

function ModuleName({ emoji, label }: ModuleNameProps) {
  return (
    <>
      <span className="set-icon" aria-hidden="true">
        {emoji}
      </span>
      <span className="set-text set-label">{label}</span>
    </>
  );
}

function FixedRow({ emoji, label, mark }: ModuleNameProps & { mark: string }) {
  return (
    <div className="set-row">
      <button type="button" className="set-head nav-picker-fixed" disabled>
        <ModuleName emoji={emoji} label={label} />
        <span className="set-value">{mark}</span>
      </button>
    </div>
  );
}
