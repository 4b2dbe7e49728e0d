import { Kbd } from "../../shell/ds/chips";
import { SettingsCard, SettingsField } from "../../shell/ds/settingsBlocks";

const shortcutModifierKey = /Mac|iPhone|iPad/.test(navigator.platform) ? "⌘" : "Ctrl";

export function ShortcutsSection() {
  return (
    <>
      <SettingsCard title="Obecné">
        <SettingsField label="Hledání a příkazy" desc="Košíky, položky a přechod na stránky">
          <Kbd>{shortcutModifierKey}</Kbd>
          <Kbd>K</Kbd>
        </SettingsField>
        <SettingsField label="Zavřít okno nebo hledání">
          <Kbd>Esc</Kbd>
        </SettingsField>
      </SettingsCard>
      <SettingsCard title="Košíky a položky">
        <SettingsField label="Přidat položku" desc="V poli rychlého přidání">
          <Kbd>Enter</Kbd>
        </SettingsField>
        <SettingsField label="Uložit v okně" desc="Košík, recept nebo úkol v kalendáři">
          <Kbd>{shortcutModifierKey}</Kbd>
          <Kbd>Enter</Kbd>
        </SettingsField>
      </SettingsCard>
    </>
  );
}
