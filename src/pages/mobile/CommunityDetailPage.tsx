import { Page } from "framework7-react";
import { useAtomValue } from "jotai";
import { Star } from "lucide-react";
import { CommunityPlaceBrief } from "../../community/detail/CommunityPlaceBrief";
import { CommunityPlaceCard } from "../../community/detail/CommunityPlaceCard";
import { LikeVote } from "../../community/detail/LikeVote";
import { useCommunityPlaceBriefs } from "../../community/detail/useCommunityPlaceBriefs";
import { communityShowNotesAtom } from "../../community/showNotes";
import { useCommunityList } from "../../community/useCommunityList";
import { usePlacesWithOwnPhotos } from "../../community/usePlacesWithOwnPhotos";
import {
  authorText,
  canRateCommunityList,
  loadingState,
  signedOutState,
  titleWithEmoji,
  viewCountText,
  withdrawnListNotice,
} from "../../community/vocabulary";
import { CartDesc } from "../../lists/parts/CartDesc";
import { formatPlaceCount } from "../../map/vicinity";
import { EmptyState } from "../../shell/controls/EmptyState";
import { MenuIcon } from "../../shell/icons";
import { SubHeader } from "../../shell/navigation/SubHeader";
import { navigation } from "../../shell/navigation/useNavigation";
import type { CommunityList } from "../../sync/calls/community";
import { relativeTimeCs } from "../../utils/czechFormats";
import "./CommunityDetailPage.css";

type Community = ReturnType<typeof useCommunityList>;

export default function CommunityDetailPage({ id }: { id: string }) {
  const community = useCommunityList(id);
  const { list } = community;
  return (
    <Page name="community-detail">
      {list ? (
        <>
          <Header list={list} community={community} />
          <Body list={list} community={community} />
        </>
      ) : (
        <>
          <SubHeader title="Komunita" onBack={navigation.up} />
          <EmptyState {...stateWithoutList(community)} />
        </>
      )}
    </Page>
  );
}

function stateWithoutList({ isLogged, error, loaded }: Community) {
  if (!isLogged) return signedOutState;
  if (error) return { emoji: "📡", title: "Seznam se nenačetl", hint: error };
  if (!loaded) return loadingState;
  return { emoji: "🔍", title: "Seznam tu není", hint: "Autor ho nejspíš stáhl z Komunity" };
}

interface PartProps {
  list: CommunityList;
  community: Community;
}

const nonBreaking = (text: string) => text.replaceAll(" ", "\u00a0");

function Header({ list, community }: PartProps) {
  const facts = [
    authorText(list),
    formatPlaceCount(list.placeCount),
    viewCountText(list.viewCount),
    relativeTimeCs(list.publishedDate),
  ];
  return (
    <SubHeader
      title={titleWithEmoji(list.emoji, list.title)}
      subtitle={facts.filter(Boolean).map(nonBreaking).join(" · ")}
      onBack={navigation.up}
      extra={
        <>
          {(!list.isWithdrawn || list.isFavorite || list.isMine) && (
            <button
              type="button"
              className="icon-btn community-star"
              aria-label={list.isFavorite ? "Odebrat z oblíbených" : "Do oblíbených"}
              aria-pressed={list.isFavorite}
              aria-disabled={community.favoriting}
              onClick={community.toggleFavorite}
            >
              <Star />
            </button>
          )}
          <button
            type="button"
            className="icon-btn"
            aria-label="Menu košíku"
            onClick={() => navigation.navigate("communityMenu", String(list.id))}
          >
            <MenuIcon />
          </button>
        </>
      }
    />
  );
}

function Body({ list, community: { rating, rateList, ratePlace } }: PartProps) {
  const showNotes = useAtomValue(communityShowNotesAtom);
  const places = usePlacesWithOwnPhotos(list);
  const briefs = useCommunityPlaceBriefs(list.places);
  const canRate = canRateCommunityList(list);
  return (
    <div className="community-detail">
      {list.isWithdrawn && <p className="pane community-notice">{withdrawnListNotice}</p>}
      <CartDesc text={list.description} />
      {canRate && (
        <LikeVote label="Hodnocení košíku" rating={list} disabled={rating} onVote={rateList} />
      )}
      <div className="section-title">
        <h2>Místa</h2>
      </div>
      <ul className="community-places">
        {places.map((place) => (
          <CommunityPlaceCard
            key={place.id}
            listId={list.id}
            place={place}
            showNote={showNotes}
            brief={
              showNotes && (
                <CommunityPlaceBrief
                  place={place}
                  entry={briefs.byId[place.id]}
                  note={briefs.notes[place.id]}
                  refreshing={briefs.refreshingId === place.id}
                  onRefresh={() => briefs.refreshPlace(place)}
                />
              )
            }
            vote={
              canRate && (
                <LikeVote
                  label={`Hodnocení místa ${place.name}`}
                  rating={place}
                  disabled={rating}
                  onVote={(vote) => ratePlace(place.id, vote)}
                />
              )
            }
          />
        ))}
      </ul>
    </div>
  );
}
