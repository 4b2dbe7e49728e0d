/*
 * Builds the help page from a header, a list of questions and a list of contact tiles. The header
 * takes its back action from the navigation hook. The questions come from the static FAQ array,
 * and the one piece of state here, the position of the open answer, lives inside that list. The
 * contact tiles come from a constant array, where an optional link decides how a tile is rendered.
 */
import { ChevronUp } from "lucide-react";
import { useState } from "react";
import { SettingsGroup } from "../../shell/controls/SettingsRow";
import { ChevronRightIcon } from "../../shell/icons";
import { SubHeader } from "../../shell/navigation/SubHeader";
import { useNavigation } from "../../shell/navigation/useNavigation";
import { buildConfig } from "../../state/buildConfig";
import { helpFaq } from "./helpFaq";
import "./HelpSections.css";

/**
 * Titles double as React keys in HelpContacts, so they must stay unique. A tile becomes a real
 * link only when it carries an href; the others render as plain blocks.
 */
const helpContactTiles = [
  { icon: "💬", bg: "color-2", title: "Chat s podporou", sub: "Zatím jen e-mailem" },
  {
    icon: "✉️",
    bg: "color-4",
    title: "Email",
    sub: buildConfig.SUPPORT_EMAIL,
    href: `mailto:${buildConfig.SUPPORT_EMAIL}`,
  },
  { icon: "📚", bg: "color-3", title: "Návody & tipy", sub: "Naučíš se vše během 5 minut" },
  { icon: "⭐", bg: "color-1", title: "Ohodnoť aplikaci", sub: "Pomůžeš nám růst" },
];

export function HelpHeader() {
  const { up } = useNavigation();
  return <SubHeader title="Pomoc" subtitle="Najdi odpověď nebo nás kontaktuj" onBack={up} />;
}

export function HelpQuestions() {
  // Holds a position in helpFaq, or null when everything is closed, because position 0 is a valid
  // open answer. A single number keeps at most one answer open: with 2 open, clicking 4 stores 4
  // and hides 2, and clicking 4 again stores null.
  const [open, setOpen] = useState<number | null>(null);
  return (
    <SettingsGroup title="Časté dotazy">
      {helpFaq.map(({ q, a }, position) => (
        <div key={q} className="set-row help-question">
          <button
            type="button"
            className="set-head"
            aria-expanded={position === open}
            onClick={() => setOpen(position === open ? null : position)}
          >
            <span className="set-text set-label">{q}</span>
            <ChevronUp className="set-arrow" />
          </button>
          <p hidden={position !== open}>{a}</p>
        </div>
      ))}
    </SettingsGroup>
  );
}

export function HelpContacts() {
  return (
    <SettingsGroup title="Kontakt">
      {helpContactTiles.map(({ icon, bg, title, sub, href }) => {
        // The capital letter matters: JSX would read a lowercase name as a literal tag. For the
        // div, href is undefined and React leaves the attribute out.
        const Tile = href ? "a" : "div";
        return (
          <div key={title} className="set-row help-contact">
            <Tile className="set-head external" href={href}>
              <span className={`set-icon ${bg}`} aria-hidden>
                {icon}
              </span>
              <span className="set-text">
                <span className="set-label">{title}</span>
                <span className="set-hint">{sub}</span>
              </span>
              <ChevronRightIcon className="set-arrow" />
            </Tile>
          </div>
        );
      })}
    </SettingsGroup>
  );
}
