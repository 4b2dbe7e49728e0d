import { openNowFromHours, weeklyHoursRows } from "../briefs/hours";
import { HoursRows, OpenBadge } from "../briefs/hoursViews";
import { externalLink, normalizeWebUrl, phoneHref } from "../briefs/links";
import { mapSymbolEmoji } from "../catalogue/mapSymbols";
import { useMapSymbols } from "../catalogue/useMapSymbols";
import { useNow } from "../shell/useNow";
import { contrastTextColor } from "../state/colors";
import type { Store } from "../state/types";
import "./storeParts.css";
import { storeColor, storeShort } from "./useStores";

export function StoreLogo({ store }: { store: Store }) {
  const { symbols } = useMapSymbols();
  const color = storeColor(store);
  return (
    <span
      className="store-logo"
      style={{ background: color, color: contrastTextColor(color) }}
      aria-hidden
    >
      {store.category
        ? mapSymbolEmoji(store.category, symbols)
        : store.short || storeShort(store.name)}
    </span>
  );
}

export function StoreOpenBadge({ store }: { store: Store }) {
  return <OpenBadge open={openNowFromHours(store, useNow(60_000))} />;
}

interface DetailProps {
  store: Store | undefined;
  /** Shown when there is nothing else. */
  unknownNote: string;
}

export function StoreHours({ store, unknownNote }: DetailProps) {
  const rows = weeklyHoursRows(store ?? {});
  if (!rows.length) return <p className="store-note">{unknownNote}</p>;
  return <HoursRows rows={rows} label="Otevírací doba" />;
}

function Contact({ emoji, text, href }: { emoji: string; text: string; href: string | null }) {
  const content = (
    <>
      <span aria-hidden>{emoji}</span> {text}
    </>
  );
  if (!href) return <span>{content}</span>;
  return (
    <a className="external" href={href} {...(href.startsWith("http") && externalLink)}>
      {content}
    </a>
  );
}

export function StoreContacts({
  store,
  unknownNote,
  linksWeb,
}: DetailProps & { linksWeb?: boolean }) {
  const phone = store?.phone?.trim();
  const web = store?.web?.trim();
  if (!phone && !web) return <p className="store-note">{unknownNote}</p>;
  return (
    <div className="store-contacts">
      {phone && <Contact emoji="📞" text={phone} href={phoneHref(phone)} />}
      {web && (
        <Contact
          emoji="🌐"
          text={web.replace(/^https?:\/\/|\/$/gi, "")}
          href={linksWeb ? normalizeWebUrl(web) : null}
        />
      )}
    </div>
  );
}
