/*
 * Renders the cycle block of one day: a summary line with badges, the diary entries and the
 * control for marking a period start. The summary comes from `info` through `cycleDayDetail`,
 * while the manual mark is looked up in the logs of `useMenstrualCycle`. The buttons hand the day
 * to `markPeriodStart`, which asks first, or to `unmarkPeriodStart`, which writes at once. The
 * component keeps no state of its own.
 */
import { type CycleDayInfo, cycleAnchor } from "../../cycle/cycleDays";
import { cycleKindColor } from "../../cycle/cycleEntries";
import { cycleMoods } from "../../cycle/cycleRecords";
import { cycleDayDetail, hasCycleDiary } from "../../cycle/cycleTexts";
import { useMenstrualCycle } from "../../cycle/useMenstrualCycle";
import { contrastTextColor } from "../../state/colors";
import { isToday } from "../../utils/calendarDays";
import { cellShade } from "../board/displayRules";
import { markPeriodStart, unmarkPeriodStart } from "./periodMark";

interface DayCycleSectionProps {
  date: Date;
  info: CycleDayInfo | null;
  /**
   * Controls both the buttons and the hint that points to them. When it is false, the block only
   * displays.
   */
  canMark: boolean;
}

export function DayCycleSection({ date, info, canMark }: DayCycleSectionProps) {
  const { settings, logs, logForDay } = useMenstrualCycle();
  // The details compete for two badge places. A period day wins over the cycle day, and the
  // strength wins over the chance of pregnancy, so day 2 of a period shows "2." labelled as a
  // period day.
  const { kind, headline, phaseLabel, periodDay, cycleDay, strength, chancePct } =
    cycleDayDetail(info);
  const color = cycleKindColor(kind);
  // Without a kind the badge keeps the colours of its class, whereas the dot still takes whatever
  // `cycleKindColor` returns.
  const fill = kind ? color : undefined;

  return (
    <section
      className="day-cycle"
      aria-label="Plodnost a cyklus"
      {...cellShade({ cycleKind: kind })}
    >
      <div className="day-cycle__line">
        <i className="day-cycle__dot" style={{ background: color }} />
        <p className="day-cycle__text">
          {headline ?? phaseLabel ?? "Cyklus"}
          {canMark && !cycleAnchor(settings, logs) && (
            <small>Začátek poslední menstruace není zapsaný — zapiš ho tlačítkem níž.</small>
          )}
        </p>
        {periodDay ? (
          <Badge text={`${periodDay}.`} label={`${periodDay}. den menstruace`} />
        ) : (
          cycleDay && <Badge text={`${cycleDay}.`} label={`${cycleDay}. den cyklu`} />
        )}
        {strength ? (
          <Badge text={`${strength}/5`} label={`Síla menstruace ${strength} z 5`} fill={fill} />
        ) : (
          chancePct && (
            <Badge
              text={`${chancePct} %`}
              label={`Šance na otěhotnění ~${chancePct} %`}
              fill={fill}
            />
          )
        )}
      </div>
      {info && hasCycleDiary(info) && <Diary {...info} />}
      {canMark &&
        (logForDay(date)?.isPeriod ? (
          <div className="day-cycle__line">
            <span aria-hidden>🩸</span>
            <p className="day-cycle__text">Začátek menstruace máš zapsaný ručně</p>
            <button
              type="button"
              className="btn btn--small"
              onClick={() => unmarkPeriodStart(date)}
            >
              Zrušit značku
            </button>
          </div>
        ) : (
          <button type="button" className="btn btn--small" onClick={() => markPeriodStart(date)}>
            <span aria-hidden>🩸</span>
            {isToday(date) ? "Právě mi začala menstruace" : "Tímto dnem mi začala menstruace"}
          </button>
        ))}
    </section>
  );
}

/**
 * The visible text is too short to be understood alone, so the label replaces it for screen
 * readers: "3/5" is read as "Síla menstruace 3 z 5".
 */
function Badge({ text, label, fill }: { text: string; label: string; fill?: string }) {
  // The text colour is derived from the fill, so the two have to be set together.
  const style = fill ? { background: fill, color: contrastTextColor(fill) } : undefined;
  return (
    <span className="day-cycle__badge" role="img" aria-label={label} title={label} style={style}>
      {text}
    </span>
  );
}

/**
 * Mounted only when `hasCycleDiary` accepts the day, yet each part still checks its own value, as
 * a day may have just one of them.
 */
function Diary({ mood: moodId, painLevel, note }: CycleDayInfo) {
  // A missing or unknown id finds nothing, and the mood badge is left out.
  const mood = cycleMoods.find(({ id }) => id === moodId);
  return (
    <div className="day-cycle__line">
      {mood && (
        <span className="day-cycle__badge">
          {mood.emoji} {mood.label}
        </span>
      )}
      {painLevel ? <span className="day-cycle__badge">bolest {painLevel}/5</span> : null}
      {note?.trim() && <p className="day-cycle__note">{note.trim()}</p>}
    </div>
  );
}
