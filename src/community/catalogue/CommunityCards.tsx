import { Eye, Map as MapIcon } from "lucide-react";
import { useEffect, useEffectEvent, useRef } from "react";
import { formatPlaceCount } from "../../map/vicinity";
import { ChevronRightIcon } from "../../shell/icons";
import type { CommunityList } from "../../sync/calls/community";
import { relativeTimeCs } from "../../utils/czechFormats";
import { authorText, ratingSummaryText, viewCountText, withdrawnMark } from "../vocabulary";
import "./CommunityCards.css";
import type { Catalogue } from "./useCommunity";

interface CommunityCardsProps {
  catalogue: Catalogue;
  /** Cards under the search overlay load no further pages. */
  covered?: boolean;
  onOpen: (list: CommunityList) => void;
}

export function CommunityCards({ catalogue, covered = false, onOpen }: CommunityCardsProps) {
  return (
    <>
      <ul className="community-cards">
        {catalogue.lists.map((list) => (
          <Card key={list.id} list={list} onOpen={() => onOpen(list)} />
        ))}
      </ul>
      {catalogue.hasMore && <LoadMoreSentinel catalogue={catalogue} covered={covered} />}
    </>
  );
}

function Card({ list, onOpen }: { list: CommunityList; onOpen: () => void }) {
  const byline = [authorText(list), relativeTimeCs(list.publishedDate)];
  return (
    <li className="pane link-card community-card" data-withdrawn={list.isWithdrawn}>
      <span className="set-icon" aria-hidden>
        {list.emoji || "📍"}
      </span>
      <div className="community-card-texts">
        <button type="button" className="card-link" onClick={onOpen}>
          {list.isFavorite && (
            <span role="img" aria-label="V oblíbených">
              ⭐{" "}
            </span>
          )}
          {list.title}
        </button>
        {list.isWithdrawn && <p className="community-card-withdrawn">{withdrawnMark}</p>}
        <p>{byline.filter(Boolean).join(" · ")}</p>
      </div>
      <ChevronRightIcon className="set-arrow" />
      <p className="community-card-facts num">
        <span>
          <MapIcon /> {formatPlaceCount(list.placeCount)}
        </span>
        <span>
          <Eye /> {viewCountText(list.viewCount)}
        </span>
        <span className="community-card-score" data-rated={list.likeCount + list.dislikeCount > 0}>
          {ratingSummaryText(list)}
        </span>
      </p>
    </li>
  );
}

function scrollParentOf({ parentElement: parent }: Element): Element | null {
  if (!parent || parent === document.body) return null;
  const scrolls = /auto|scroll|overlay/.test(getComputedStyle(parent).overflowY);
  return scrolls ? parent : scrollParentOf(parent);
}

function LoadMoreSentinel({ catalogue, covered }: Omit<CommunityCardsProps, "onOpen">) {
  const { loading, pageError } = catalogue;
  const sentinel = useRef<HTMLParagraphElement>(null);
  const loadMore = useEffectEvent(catalogue.loadMore);

  useEffect(() => {
    if (loading || covered || !sentinel.current) return;
    // After a failure the sentinel has to leave the view first, or the request would repeat in a loop.
    let isArmed = !pageError;
    const observer = new IntersectionObserver(
      (entries) => {
        if (!entries.at(-1)?.isIntersecting) isArmed = true;
        else if (isArmed) loadMore();
      },
      { root: scrollParentOf(sentinel.current), rootMargin: "160px 0px" },
    );
    observer.observe(sentinel.current);
    return () => observer.disconnect();
  }, [loading, covered, pageError]);

  return (
    <p ref={sentinel} className="community-more" aria-live="polite">
      {loading ? "Načítám…" : pageError}
    </p>
  );
}
