import {
  Accessibility,
  Clock,
  CreditCard,
  Globe,
  type LucideIcon,
  MapPin,
  Phone,
  Sparkles,
} from "lucide-react";
import type { ReactNode } from "react";
import { todayDow, todayHoursText, weekdayLabels } from "../../briefs/hours";
import { externalLink, normalizeWebUrl, phoneHref, websiteLink } from "../../briefs/links";
import { briefAnalysisText, formatBriefAge, hasBriefContent } from "../../briefs/placeBrief";
import { noAccessNotes } from "../../briefs/placeDataAccess";
import { ToolbarButton } from "../../shell/ds/buttons";
import type { PlaceBrief } from "../../sync/calls/googlePlaces";
import type { CardBrief } from "./useCardBrief";

interface TabProps {
  brief: PlaceBrief;
  now: number;
}

const withWebUrl = <Entry extends { url: string }>(entries: readonly Entry[]) =>
  entries.filter(({ url }) => normalizeWebUrl(url));

/** The tabs after "Přehled", each shown when the brief has something for it. */
export const briefTabs = [
  {
    id: "hours",
    label: "Doba",
    Body: HoursTab,
    isFilled: (brief: PlaceBrief) => brief.hoursDays.some(({ text }) => text),
  },
  {
    id: "web",
    label: "Web",
    Body: WebTab,
    isFilled: (brief: PlaceBrief) =>
      withWebUrl(brief.pages).length > 0 || briefAnalysisText(brief) !== "",
  },
  {
    id: "photos",
    label: "Fotky",
    Body: PhotosTab,
    isFilled: (brief: PlaceBrief) => withWebUrl(brief.photos).length > 0,
  },
];

function Fact({ icon: Icon, children }: { icon: LucideIcon; children: ReactNode }) {
  if (!children) return null;
  return (
    <p className="desk-card__fact">
      <Icon className="ds-icon" />
      <span>{children}</span>
    </p>
  );
}

function webLink(url: string) {
  const link = websiteLink(url);
  return (
    link && (
      <a className="external" href={link.href} {...externalLink}>
        {link.host}
      </a>
    )
  );
}

export function OverviewTab({
  address,
  source,
  now,
}: {
  address: string;
  source: CardBrief;
  now: number;
}) {
  const { brief, access, running, error } = source;
  const age = brief && formatBriefAge(brief.cachedAt, now);
  return (
    <>
      <Fact icon={MapPin}>{address}</Fact>
      {brief && <BriefSummary brief={brief} now={now} />}
      {access && access !== "granted" && <p className="desk-card__note">{noAccessNotes[access]}</p>}
      {access === "granted" && !hasBriefContent(brief) && (
        <>
          <ToolbarButton
            testId="place-analyze-btn"
            aria-busy={running}
            onClick={() => source.analyze(false)}
          >
            <Sparkles />
            {running ? "Analyzuji…" : "Analyzovat pomocí AI"}
          </ToolbarButton>
          {running && <p className="desk-card__note">Analýza může chvíli trvat.</p>}
        </>
      )}
      {error && (
        <p role="alert" className="desk-card__error">
          {error}
        </p>
      )}
      {age && <p className="desk-card__note">Rozbor z AI · {age}</p>}
    </>
  );
}

function BriefSummary({ brief, now }: TabProps) {
  const { phone, summary, whatToExpect, tips } = brief;
  const today = todayHoursText(brief, now);
  const dial = phoneHref(phone);
  return (
    <>
      <Fact icon={Clock}>{today && `Dnes ${today}`}</Fact>
      <Fact icon={Phone}>
        {dial ? (
          <a className="external" href={dial}>
            {phone}
          </a>
        ) : (
          phone
        )}
      </Fact>
      <Fact icon={Globe}>{webLink(brief.website)}</Fact>
      {summary && <p className="desk-card__summary">{summary}</p>}
      {whatToExpect && whatToExpect !== summary && <p>{whatToExpect}</p>}
      {tips.length > 0 && (
        <ul className="desk-card__tips">
          {tips.map((tip, index) => (
            <li key={index}>{tip}</li>
          ))}
        </ul>
      )}
      <Fact icon={CreditCard}>{brief.payment}</Fact>
      <Fact icon={Accessibility}>{brief.access}</Fact>
    </>
  );
}

function HoursTab({ brief, now }: TabProps) {
  return (
    <>
      <ul className="desk-card__week">
        {weekdayLabels.map((label, dow) => (
          <li key={label} aria-current={dow === todayDow(now) ? "date" : undefined}>
            <span>{label}</span>
            <span>{brief.hoursDays.findLast((day) => day.dow === dow)?.text || "—"}</span>
          </li>
        ))}
      </ul>
      {brief.hoursNote && <p className="desk-card__note">{brief.hoursNote}</p>}
    </>
  );
}

function WebTab({ brief }: TabProps) {
  const analysis = briefAnalysisText(brief);
  return (
    <>
      <Fact icon={Globe}>{webLink(brief.website)}</Fact>
      {analysis && <p>{analysis}</p>}
      {withWebUrl(brief.pages).map(({ url, extract }, index) => (
        <div key={index} className="desk-card__page">
          {webLink(url)}
          {extract && <p className="ds-muted">{extract}</p>}
        </div>
      ))}
    </>
  );
}

function PhotosTab({ brief }: TabProps) {
  const sources = brief.photos.flatMap(({ url }) => normalizeWebUrl(url) ?? []);
  return (
    <div className="desk-card__photos">
      {sources.map((src, index) => (
        <img key={index} src={src} alt="" loading="lazy" referrerPolicy="no-referrer" />
      ))}
    </div>
  );
}
