import {
  Calendar,
  Compass,
  Ellipsis,
  LayoutGrid,
  Map as MapSheet,
  Mic,
  Pencil,
  Plus,
} from "lucide-react";
import { useState } from "react";
import { ProgressRing } from "../../../src/shell/controls/ProgressRing";
import { IconButton, ToolbarButton } from "../../../src/shell/ds/buttons";
import { Calendar as MonthCalendar } from "../../../src/shell/ds/Calendar";
import { CheckButton } from "../../../src/shell/ds/CheckButton";
import { Chip, InitialsAvatar, Kbd } from "../../../src/shell/ds/chips";
import {
  ChipOptions,
  ModalField,
  modalInputClass,
  ToggleRow,
  ToolbarChip,
} from "../../../src/shell/ds/formParts";
import { PageToolbar } from "../../../src/shell/ds/PageToolbar";
import { PillTabs } from "../../../src/shell/ds/PillTabs";
import { PopoverMenu } from "../../../src/shell/ds/PopoverMenu";
import { PulseIcon } from "../../../src/shell/ds/PulseIcon";
import { ProgressBar } from "../../../src/shell/ds/progress";
import type { Pieces } from "../pieces";

const tabs = [
  { id: "active", label: "Aktivní", count: 6 },
  { id: "done", label: "Hotové", count: 14 },
  { id: "all", label: "Vše" },
];

function LiveTabs() {
  const [tab, setTab] = useState("active");
  return <PillTabs tabs={tabs} value={tab} onChange={setTab} prefix="gallery" />;
}

function LiveCheck({ size }: { size?: number }) {
  const [done, setDone] = useState(true);
  return <CheckButton done={done} onClick={() => setDone(!done)} size={size} />;
}

function LiveChoices() {
  const [category, setCategory] = useState(0);
  const [checked, setChecked] = useState(true);
  return (
    <>
      <ModalField label="Kategorie">
        <ChipOptions
          name="Možnosti"
          options={[
            [0, "Zelenina"],
            [1, "Ovoce"],
            [2, "Oranžová", "#E8853F"],
          ]}
          value={category}
          onChange={setCategory}
          testId="gallery-category"
        />
      </ModalField>
      <br />
      <ToggleRow
        label="Koupeno"
        hint="Odškrtne položku v košíku"
        checked={checked}
        onChange={setChecked}
      />
      <br />
      <ToggleRow label="Zamčeno" checked={false} onChange={() => {}} disabled />
    </>
  );
}

function LiveCalendar() {
  const [day, setDay] = useState<Date | undefined>(new Date(2026, 5, 20));
  return (
    <MonthCalendar
      mode="single"
      selected={day}
      onSelect={setDay}
      today={new Date(2026, 5, 18)}
      defaultMonth={day}
    />
  );
}

export const pieces: Pieces = {
  Buttons: () => (
    <>
      <p className="gallery-line">
        <ToolbarButton icon={<Plus />} primary>
          Nový košík
        </ToolbarButton>
        <ToolbarButton icon={<Mic />}>Diktovat</ToolbarButton>
        <ToolbarButton icon={<MapSheet />} disabled>
          Mapa
        </ToolbarButton>
      </p>
      <p className="gallery-line">
        <IconButton icon={<Ellipsis />} label="Menu" />
        <IconButton icon={<LayoutGrid />} label="Mřížka" active />
        <IconButton icon={<Pencil />} label="Upravit" disabled />
        <Kbd>Ctrl</Kbd>
        <Kbd>K</Kbd>
        <Kbd>Enter</Kbd>
      </p>
    </>
  ),
  "Tabs, chips, people, progress": () => (
    <>
      <div className="gallery-line">
        <LiveTabs />
      </div>
      <p className="gallery-line">
        <Chip color="#1FAFE0">Albert</Chip>
        <Chip>
          <Calendar />
          20. 6.
        </Chip>
        <Chip>Bez obchodu</Chip>
      </p>
      <p className="gallery-line">
        <Chip className="ds-chip--success">Otevřeno</Chip>
        <Chip className="ds-chip--warning">Brzy zavírá</Chip>
        <Chip className="ds-chip--danger">Zavřeno</Chip>
      </p>
      <p className="gallery-line">
        <span className="ds-avatars">
          <InitialsAvatar initials="KN" size={24} />
          <InitialsAvatar initials="TN" color="#0EA5E9" size={24} />
          <InitialsAvatar initials="VN" color="#EC4899" size={24} />
        </span>
        <ProgressRing value={0} />
        <ProgressRing value={33} />
        <ProgressRing value={100} color="#4FB07A" />
        <span className="ds-tile" style={{ "--tile": "#E87FA822", "--tile-ink": "#E87FA8" }}>
          🎂
        </span>
        <span className="ds-tile">
          <Compass className="ds-icon" />
        </span>
      </p>
      <ProgressBar value={65} />
    </>
  ),
  Choices: LiveChoices,
  Fields: () => (
    <>
      <ModalField label="Název">
        <input className={modalInputClass} placeholder="Např. Velký nákup" />
      </ModalField>
      <br />
      <ModalField label="Popis" hint="volitelné">
        <input className={modalInputClass} defaultValue="Na celý týden" />
      </ModalField>
      <p className="gallery-line" style={{ marginTop: 12 }}>
        <LiveCheck />
        <LiveCheck size={18} />
        <CheckButton done={false} onClick={() => {}} size={18} />
        <CheckButton done onClick={() => {}} size={18} disabled />
      </p>
    </>
  ),
  Calendar: LiveCalendar,
  PopoverMenu: () => (
    <PopoverMenu label="Zobrazit" trigger={<ToolbarChip>Týden</ToolbarChip>}>
      {(close) =>
        ["Den", "Týden", "Měsíc"].map((view) => (
          <button key={view} type="button" className="ds-menu__item" onClick={close}>
            {view}
          </button>
        ))
      }
    </PopoverMenu>
  ),
  PageToolbar: () => (
    <div className="ds-page">
      <PageToolbar
        right={
          <>
            <IconButton icon={<Ellipsis />} label="Menu" />
            <ToolbarButton icon={<Mic />}>Diktovat</ToolbarButton>
            <ToolbarButton icon={<Plus />} primary>
              Nový
            </ToolbarButton>
          </>
        }
      >
        <span className="ds-page-toolbar__title">Košíky</span>
        <span className="ds-muted">12</span>
      </PageToolbar>
    </div>
  ),
  PulseIcon: () => (
    <div className="ds-empty">
      <PulseIcon icon={<Compass />} />
      <p>Zatím žádné obchody</p>
      <p>Přidej ručně, nebo je vyber na mapě.</p>
    </div>
  ),
};
