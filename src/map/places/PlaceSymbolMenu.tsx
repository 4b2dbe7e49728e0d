import { ChevronDown } from "lucide-react";
import { symbolPickerGroups } from "../../catalogue/symbolPickerGroups";
import { PopoverMenu } from "../../shell/ds/PopoverMenu";
import type { MapSymbol } from "../../state/types";
import "./PlaceSymbolMenu.css";

interface PlaceSymbolMenuProps {
  /** Built-in and custom. */
  symbols: readonly MapSymbol[];
  value: string | null;
  /** What the trigger shows. */
  meta: { emoji: string; label: string };
  onPick: (code: string) => void;
  /** Replaces the trigger's look of an inline link. */
  className?: string;
}

/** The symbol chooser of the newer desktop design. */
export function PlaceSymbolMenu(props: PlaceSymbolMenuProps) {
  const { symbols, value, meta, onPick, className = "symbol-menu__link" } = props;
  const groups = symbolPickerGroups(symbols.filter(({ group }) => !group));
  return (
    <PopoverMenu
      label="Kategorie místa"
      className="symbol-menu"
      testId="place-symbol-menu"
      trigger={
        <button
          type="button"
          className={`symbol-menu__trigger ${className}`}
          data-testid="place-symbol-btn"
        >
          <span aria-hidden>{meta.emoji}</span>
          <span className="ds-ellipsis">{meta.label}</span>
          <ChevronDown />
        </button>
      }
    >
      {(close) =>
        groups.map((group) => (
          <section key={group.id}>
            <h3 className="ds-menu__label">{group.name}</h3>
            <div className="symbol-menu__grid">
              {group.symbols.map(({ code, label, emoji }) => (
                <button
                  key={code}
                  type="button"
                  title={label}
                  aria-label={label}
                  aria-pressed={code === value}
                  data-testid={`place-symbol-${code}`}
                  onClick={() => {
                    close();
                    onPick(code);
                  }}
                >
                  {emoji}
                </button>
              ))}
            </div>
          </section>
        ))
      }
    </PopoverMenu>
  );
}
