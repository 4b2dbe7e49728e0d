import { Heading, Note, Reveal, Scene, Tabs } from "./parts";
import { type Beat, type SceneProps, useSceneState } from "./sceneBeats";
import "./CalendarScene.css";

const views = ["Seznam", "Den", "Týden", "Měsíc", "Rok"];
const weekdays = ["po", "út", "st", "čt", "pá", "so", "ne"];
const month = "říjen 2026";
const today = 12;
/** Five weeks from the Monday before the 1st, a Thursday. */
const cells = Array.from({ length: 35 }, (_, position) => position - 2);
const hours = ["09", "12", "16"];

const sampleEvents = [
  { day: 8, name: "Trhy", color: "#f0a05f" },
  { day: 12, name: "Nákup", color: "#6cc790" },
  { day: 12, name: "Zubař", color: "#f08a84", time: "09:30" },
  { day: 15, name: "Oslava", color: "#c3a4ee" },
  { day: 12, name: "Balík", color: "#62bde8", time: "16:00" },
];
type Events = { events: typeof sampleEvents };

const initial = { grid: false, revealed: 0, dayView: false };
const beats: Beat<typeof initial>[] = [
  { ms: 450, grid: true },
  { ms: 500, revealed: 1 },
  { ms: 450, revealed: 2 },
  { ms: 450, revealed: 3 },
  { ms: 450, revealed: 4 },
  { ms: 500, revealed: 5 },
  { ms: 800, dayView: true },
  { ms: 2200 },
];

export default function CalendarScene({ active }: SceneProps) {
  const { grid, revealed, dayView } = useSceneState(active, initial, beats);
  const events = sampleEvents.slice(0, revealed);
  return (
    <Scene className="calendar-scene">
      <Reveal on={grid}>
        <Tabs tabs={views} current={dayView ? "Den" : "Měsíc"} />
      </Reveal>
      <Reveal on={grid}>
        {dayView ? (
          <Day events={events.filter(({ day }) => day === today)} />
        ) : (
          <Month events={events} />
        )}
      </Reveal>
      <Note on={revealed >= 2}>📅 Spodní menu · záložka košíku</Note>
    </Scene>
  );
}

function Month({ events }: Events) {
  return (
    <div className="scene-pane calendar-scene-month">
      <b>{month}</b>
      {weekdays.map((weekday) => (
        <small key={weekday}>{weekday}</small>
      ))}
      {cells.map((cell) => (
        <div key={cell} data-today={cell === today}>
          {cell >= 1 && cell <= 31 && <i>{cell}</i>}
          {events
            .filter(({ day }) => day === cell)
            .slice(0, 2)
            .map(({ name, color }) => (
              <span key={name} className="scene-event scene-enter" style={{ "--tone": color }}>
                {name}
              </span>
            ))}
        </div>
      ))}
    </div>
  );
}

function Day({ events }: Events) {
  return (
    <div className="scene-pane scene-enter calendar-scene-day">
      <Heading name="pondělí" meta={`${month} · dnes`}>
        <b className="scene-round">{today}</b>
      </Heading>
      {events
        .filter(({ time }) => !time)
        .map(({ name, color }) => (
          <p key={name}>
            <i style={{ background: color }} />
            <b>{name}</b>
            <small>celý den</small>
          </p>
        ))}
      {hours.map((hour) => {
        const event = events.find(({ time }) => time?.startsWith(hour));
        return (
          <p key={hour}>
            <small>{hour}:00</small>
            {event && (
              <span className="scene-event" style={{ "--tone": event.color }}>
                {event.name} <span>{event.time}</span>
              </span>
            )}
          </p>
        );
      })}
    </div>
  );
}
