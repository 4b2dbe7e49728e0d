import { SubHeader } from "../shell/navigation/SubHeader";
import { useNavigation } from "../shell/navigation/useNavigation";
import type { Badge } from "../state/types";
import { Meter } from "./Meter";
import { cardGradients } from "./StatCard";
import { useAchievements } from "./useAchievements";
import "./AchievementsView.css";

const { c1, c2, c3, c4 } = cardGradients;
const tileGradients = [c2, c1, c2, c3, c4];

const formatXp = (xp: number) => Number(xp).toLocaleString("cs-CZ");

export function AchievementsView() {
  const { level, unlocked, locked } = useAchievements();
  const { up } = useNavigation();
  return (
    <>
      <SubHeader title="Odznaky" subtitle="Tvoje úspěchy" onBack={up} />
      <section className={`insight-card ${c3}`}>
        <h2 className="insight-card__caption">Úroveň</h2>
        <b className="insight-card__value">
          Lvl {level.current} · {level.title}&nbsp;🏅
        </b>
        <p className="insight-card__line">
          {formatXp(level.xp)} / {formatXp(level.xpTarget)} XP do další úrovně
        </p>
        <Meter percent={(level.xp / level.xpTarget) * 100} />
      </section>
      <div className="insight-columns insight-columns--even">
        <section>
          <h2 className="section-title">
            <span>Získané</span>{" "}
            <span className="achievements__count">
              {unlocked.length} z {unlocked.length + locked.length}
            </span>
          </h2>
          <BadgeGrid badges={unlocked} />
        </section>
        <section>
          <h2 className="section-title">K odemčení</h2>
          <BadgeGrid badges={locked} />
        </section>
      </div>
    </>
  );
}

function BadgeGrid({ badges }: { badges: Badge[] }) {
  return (
    <ul className="achievements">
      {badges.map(({ id, emoji, name, desc, unlocked }, position) => (
        <li
          key={id}
          className={`achievement ${unlocked ? `insight-card ${tileGradients[position % tileGradients.length]}` : "pane is-locked"}`}
        >
          <span className="achievement__emoji" aria-hidden>
            {emoji}
          </span>
          <b>{name}</b>
          <span>{desc}</span>
        </li>
      ))}
    </ul>
  );
}
