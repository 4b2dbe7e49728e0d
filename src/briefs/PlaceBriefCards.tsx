import { Globe, type LucideIcon, Navigation, Phone } from "lucide-react";
import { type ReactNode, useState } from "react";
import { isNativeApp } from "../native/platform";
import { useNow } from "../shell/useNow";
import type { BriefPlace, PlaceBrief } from "../sync/calls/googlePlaces";
import { openNowFromHours, todayHoursText } from "./hours";
import { BriefWeekHours, OpenBadge } from "./hoursViews";
import { LinkifiedText } from "./LinkifiedText";
import { directionsHref, externalLink, normalizeWebUrl, phoneHref, websiteLink } from "./links";
import "./PlaceBriefCards.css";
import { briefAnalysisText, placeIdentityText } from "./placeBrief";

interface PlaceBriefCardsProps {
  brief: PlaceBrief | null | undefined;
  place: BriefPlace & { addr?: string | null };
}

interface CardProps {
  brief: PlaceBrief;
  /** The place's own name and address, which never become links. */
  blocked: string;
}

/** A card for each subject that the brief says something about. */
export function PlaceBriefCards({ brief, place }: PlaceBriefCardsProps) {
  if (!brief) return null;
  const blocked = placeIdentityText(place);
  const about = { Druh: brief.kind, Shrnutí: brief.summary, "Co tam je": brief.whatToExpect };
  const practical = { Platba: brief.payment, Přístup: brief.access };
  const directions = directionsHref(place.lat, place.lng, place.name || brief.name, isNativeApp());
  return (
    <div className="brief-cards">
      <HoursCard brief={brief} blocked={blocked} />
      <LinesCard title="O místě" lines={about} blocked={blocked} />
      <ContactCard brief={brief} directions={directions} />
      {brief.tips.length > 0 && (
        <Card title="Tipy">
          <ul className="brief-tips">
            {brief.tips.map((tip, index) => (
              <li key={index}>
                <LinkifiedText text={tip} blocked={blocked} />
              </li>
            ))}
          </ul>
        </Card>
      )}
      <LinesCard title="Praktické" lines={practical} blocked={blocked} />
      <WebCard brief={brief} blocked={blocked} />
      {brief.photos.length > 0 && (
        <Card title="Fotky">
          <BriefPhotos photos={brief.photos} />
        </Card>
      )}
    </div>
  );
}

function Card({ title, children }: { title: string; children: ReactNode }) {
  return (
    <section aria-label={title}>
      <h3 className="brief-card-title">{title}</h3>
      <div className="pane brief-card">{children}</div>
    </section>
  );
}

interface LinesProps {
  /** Texts by their labels; empty ones are left out. */
  lines: Record<string, string>;
  blocked: string;
}

const hasText = (lines: LinesProps["lines"]) => Object.values(lines).some(Boolean);

function Lines({ lines, blocked }: LinesProps) {
  return Object.entries(lines).map(
    ([label, text]) =>
      text && (
        <p key={label}>
          <span className="brief-label">{label}</span>
          <LinkifiedText text={text} blocked={blocked} />
        </p>
      ),
  );
}

function LinesCard({ title, ...props }: LinesProps & { title: string }) {
  if (!hasText(props.lines)) return null;
  return (
    <Card title={title}>
      <Lines {...props} />
    </Card>
  );
}

function HoursCard({ brief, blocked }: CardProps) {
  const now = useNow(60_000);
  const hasDays = brief.hoursDays.length > 0;
  const lines = {
    Dnes: todayHoursText(brief, now),
    Poznámka: brief.hoursNote,
    Doba: hasDays ? "" : brief.hours,
  };
  if (!hasDays && !hasText(lines)) return null;
  return (
    <Card title="Otevírací doba">
      <OpenBadge open={openNowFromHours(brief, now)} />
      <Lines lines={lines} blocked={blocked} />
      {hasDays && <BriefWeekHours days={brief.hoursDays} />}
    </Card>
  );
}

interface ContactRowProps {
  icon: LucideIcon;
  label: string;
  value: string;
  href: string;
}

function ContactRow({ icon: Icon, label, value, href }: ContactRowProps) {
  return (
    <a
      className="external brief-contact"
      href={href}
      {...(href.startsWith("http") && externalLink)}
    >
      <Icon size={20} />
      <span className="brief-label">{label}</span> <span>{value}</span>
    </a>
  );
}

function ContactCard({ brief, directions }: { brief: PlaceBrief; directions: string | null }) {
  const phone = phoneHref(brief.phone);
  const web = websiteLink(brief.website);
  if (!phone && !web && !directions) return null;
  return (
    <Card title="Kontakt">
      {phone && <ContactRow icon={Phone} label="Telefon" value={brief.phone} href={phone} />}
      {web && <ContactRow icon={Globe} label="Web" value={web.host} href={web.href} />}
      {directions && (
        <ContactRow icon={Navigation} label="Navigace" value="Navigovat" href={directions} />
      )}
    </Card>
  );
}

function WebCard({ brief, blocked }: CardProps) {
  const analysis = briefAnalysisText(brief);
  if (!analysis && !brief.pages.length) return null;
  const paragraph = (text: string, className?: string) =>
    text && (
      <p className={className}>
        <LinkifiedText text={text} blocked={blocked} />
      </p>
    );
  return (
    <Card title="Ze stránek">
      {paragraph(analysis)}
      {brief.pages.map(({ url, title, extract, takeaway }, index) => {
        const href = normalizeWebUrl(url);
        return (
          <div key={index} className="brief-page">
            {paragraph(title || "Stránka", "brief-page-title")}
            <p className="brief-page-url">
              {href ? (
                <a className="external linkified-link" href={href} {...externalLink}>
                  {href}
                </a>
              ) : (
                url
              )}
            </p>
            {paragraph(extract)}
            {paragraph(takeaway, "brief-page-takeaway")}
          </div>
        );
      })}
    </Card>
  );
}

function BriefPhotos({ photos }: Pick<PlaceBrief, "photos">) {
  const [failed, setFailed] = useState<string[]>([]);
  return (
    <div className="brief-photos">
      {photos.map(({ url, caption, sourceUrl }, index) => {
        const src = normalizeWebUrl(url);
        const source = normalizeWebUrl(sourceUrl);
        if (!src || failed.includes(url)) return null;
        return (
          <figure key={index}>
            <img
              src={src}
              alt={caption || "Fotka místa"}
              loading="lazy"
              referrerPolicy="no-referrer"
              draggable={false}
              onError={() => setFailed((urls) => [...urls, url])}
            />
            {source && (
              <figcaption>
                <a className="external linkified-link" href={source} {...externalLink}>
                  Zdroj
                </a>
              </figcaption>
            )}
          </figure>
        );
      })}
    </div>
  );
}
