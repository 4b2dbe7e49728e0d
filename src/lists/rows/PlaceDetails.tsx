import { Globe } from "lucide-react";
import { externalLink } from "../../briefs/links";
import { openInAppBrowser } from "../../native/inAppBrowser";
import { isNativeApp } from "../../native/platform";

/** The details shown in a place's row. */
export interface PlaceView {
  kind: string;
  excerpt: string;
  website: { href: string; host: string } | null;
}

export function PlaceDetails({ excerpt, website }: PlaceView) {
  return (
    <>
      {excerpt && <p className="item-notes item-excerpt">{excerpt}</p>}
      {website && (
        <a
          className="external item-web"
          href={website.href}
          aria-label={`Otevřít web ${website.host}`}
          data-item-web
          {...externalLink}
          onClick={(event) => {
            if (!isNativeApp()) return;
            event.preventDefault();
            // Framework7 would open the link a second time.
            event.stopPropagation();
            openInAppBrowser(website.href).catch(() => location.assign(website.href));
          }}
        >
          <Globe />
          {website.host}
        </a>
      )}
    </>
  );
}
