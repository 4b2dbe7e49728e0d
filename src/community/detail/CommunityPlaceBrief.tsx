import { useAtomValue } from "jotai";
import { Phone } from "lucide-react";
import { useState } from "react";
import { openNowFromHours, todayHoursText } from "../../briefs/hours";
import { OpenBadge } from "../../briefs/hoursViews";
import { LinkifiedText } from "../../briefs/LinkifiedText";
import { externalLink, normalizeWebUrl, phoneHref } from "../../briefs/links";
import { briefRefreshOffer, formatBriefAge, placeIdentityText } from "../../briefs/placeBrief";
import { noAccessNotes, placeDataAccessAtom } from "../../briefs/placeDataAccess";
import { GlobeIcon } from "../../shell/icons";
import { useNow } from "../../shell/useNow";
import type { CommunityPlace } from "../../sync/calls/community";
import type { BriefReply } from "../../sync/calls/googlePlaces";
import { isPoint } from "../../utils/geo";
import "./CommunityPlaceBrief.css";

const maxPhotos = 4;

interface CommunityPlaceBriefProps {
  place: CommunityPlace;
  /** Missing until the server has answered. */
  entry: BriefReply | undefined;
  /** Why the last renewal failed. */
  note: string | undefined;
  refreshing: boolean;
  onRefresh: () => void;
}

export function CommunityPlaceBrief(props: CommunityPlaceBriefProps) {
  const { place, entry, note, refreshing, onRefresh } = props;
  const isOffline = useAtomValue(placeDataAccessAtom) === "offline";
  const now = useNow(60_000);
  const [failedPhotos, setFailedPhotos] = useState<string[]>([]);
  if (isOffline) return <p className="community-brief">{noAccessNotes.offline}</p>;

  const { brief = null, pending = isPoint(place) } = entry ?? {};
  const { kind, summary, phone, website, cachedAt } = brief ?? {};
  const isOpen = brief && openNowFromHours(brief, now);
  const hours = brief && todayHoursText(brief, now);
  const hasHours = isOpen !== null || hours;
  const phoneLink = phoneHref(phone);
  const webLink = normalizeWebUrl(website);
  const photos = (brief?.photos ?? [])
    .flatMap(({ url, caption }) => {
      const src = normalizeWebUrl(url);
      return src && !failedPhotos.includes(src) ? { src, caption } : [];
    })
    .slice(0, maxPhotos);
  const hasContent = kind || summary || hasHours || phoneLink || webLink || photos.length > 0;
  const age = cachedAt && formatBriefAge(cachedAt, +now);
  const missingText = pending ? "Připravuji rozbor…" : "Rozbor k tomuhle místu zatím není.";
  const status = hasContent ? age && `Rozbor ${age}` : missingText;
  const offer = isPoint(place) && briefRefreshOffer({ ...entry, pending }, +now).offer;

  return (
    <div className="community-brief">
      {kind && <p className="community-brief-kind">{kind}</p>}
      {summary && (
        <p className="community-brief-summary">
          <LinkifiedText text={summary} blocked={placeIdentityText(place)} />
        </p>
      )}
      {hasHours && (
        <p className="community-brief-line">
          <OpenBadge open={isOpen} /> {hours}
        </p>
      )}
      {(phoneLink || webLink) && (
        <p className="community-brief-line community-brief-links">
          {phoneLink && (
            <a className="external" href={phoneLink}>
              <Phone /> Zavolat {phone}
            </a>
          )}
          {webLink && (
            <a className="external" href={webLink} {...externalLink}>
              <GlobeIcon /> Web
            </a>
          )}
        </p>
      )}
      {photos.length > 0 && (
        <div className="community-brief-photos">
          {photos.map(({ src, caption }, index) => (
            <img
              key={index}
              src={src}
              alt={caption || "Fotka místa"}
              loading="lazy"
              referrerPolicy="no-referrer"
              onError={() => setFailedPhotos((failed) => [...failed, src])}
            />
          ))}
        </div>
      )}
      {(status || offer) && (
        <p className="community-brief-line community-brief-status">
          <span>{status}</span>
          {offer && (
            <button type="button" disabled={refreshing} onClick={onRefresh}>
              {refreshing ? "Obnovuji…" : "Nový rozbor"}
            </button>
          )}
        </p>
      )}
      {note && (
        <p className="field-error" role="alert">
          {note}
        </p>
      )}
    </div>
  );
}
