import {
  BookOpen,
  CalendarDays,
  House,
  ListChecks,
  type LucideIcon,
  MapPin,
  Plus,
  ShoppingBag,
  Users,
  Wallet,
} from "lucide-react";
import { categoryColors } from "../../../catalogue/categories";
import { monthNames } from "../../../utils/czechNames";
import { ProgressRing } from "../../controls/ProgressRing";
import { CheckButton } from "../../ds/CheckButton";
import { Chip, InitialsAvatar } from "../../ds/chips";
import { ProgressBar } from "../../ds/progress";
import "./WelcomeAppPreview.css";

const welcomeSampleItems = [
  { name: "Mléko polotučné", label: "Mléčné výrobky", color: "mlecne", qty: "2 ks", done: true },
  { name: "Kváskový chléb", label: "Pečivo", color: "pecivo", qty: "1 ks", done: true },
  { name: "Rajčata", label: "Zelenina", color: "zelenina", qty: "500 g", done: false },
  { name: "Banány", label: "Ovoce", color: "ovoce", qty: "1 kg", done: false },
  { name: "Kuřecí prsa", label: "Maso", color: "maso", qty: "400 g", done: false },
  { name: "Prací gel", label: "Drogerie", color: "drogerie", qty: "1 ks", done: false },
];

const doneCount = welcomeSampleItems.filter(({ done }) => done).length;

const family = { KN: "#5E6AD2", TN: "#0EA5E9", VN: "#EC4899" };

/** A static mock-up of the desktop app. */
export function WelcomeAppPreview() {
  return (
    <div className="welcome-preview" aria-hidden inert>
      <div className="welcome-preview__window">
        <div className="welcome-preview__side">
          <span className="welcome-preview__brand">
            <i>Z</i>Zelvio
          </span>
          <SideRow icon={House} label="Domů" />
          <SideRow icon={ListChecks} label="Seznam" current />
          <SideRow icon={ShoppingBag} label="Košíky" />
          <SideRow icon={MapPin} label="Mapa" />
          <SideRow icon={CalendarDays} label="Kalendář" />
          <p>Moje košíky</p>
          <SideRow icon="🛒" label="Velký nákup" />
          <SideRow icon="🔥" label="Grilovačka" />
          <p>Více funkcí</p>
          <SideRow icon={BookOpen} label="Recepty" />
          <SideRow icon={Wallet} label="Rozpočet" />
          <SideRow icon={Users} label="Rodina" />
        </div>
        <div>
          <div className="welcome-preview__row welcome-preview__head">
            <span className="ds-muted">Košíky /</span>
            <b>🛒 Velký nákup</b>
            <ProgressRing value={(doneCount / welcomeSampleItems.length) * 100} />
            <span className="ds-muted ds-number">
              {doneCount} / {welcomeSampleItems.length}
            </span>
            <Family size={20} />
          </div>
          {welcomeSampleItems.map(({ name, label, color, qty, done }) => (
            <div key={name} className="welcome-preview__row">
              <CheckButton done={done} onClick={() => {}} />
              {done ? <s>{name}</s> : name}
              <Chip color={categoryColors[color]}>{label}</Chip>
              <small>{qty}</small>
            </div>
          ))}
          <div className="welcome-preview__row ds-muted">
            <Plus className="ds-icon" />
            Přidat položku…
          </div>
        </div>
      </div>
      <div className="welcome-preview__card welcome-preview__budget">
        <span className="ds-muted">Rozpočet · {monthNames[new Date().getMonth()]}</span>
        <b>3 240 Kč</b>
        <span className="ds-muted">z 5 000 Kč</span>
        <ProgressBar value={65} />
      </div>
      <div className="welcome-preview__card welcome-preview__family">
        <b>Rodina</b>
        <p>
          <Family size={24} />
          <span className="ds-muted">Nakupujete spolu</span>
        </p>
      </div>
    </div>
  );
}

interface SideRowProps {
  icon: LucideIcon | string;
  label: string;
  current?: boolean;
}

function SideRow({ icon: Icon, label, current }: SideRowProps) {
  return (
    <span className={current ? "welcome-preview__link is-current" : "welcome-preview__link"}>
      {typeof Icon === "string" ? (
        <span className="ds-emoji">{Icon}</span>
      ) : (
        <Icon className="ds-icon" />
      )}
      {label}
    </span>
  );
}

function Family({ size }: { size: number }) {
  return (
    <span className="ds-avatars">
      {Object.entries(family).map(([initials, color]) => (
        <InitialsAvatar key={initials} initials={initials} color={color} size={size} />
      ))}
    </span>
  );
}
