/*
 * Shows a rating as two toggle buttons, marks the user's own vote as pressed and hands a tap to
 * the parent, which owns the counts.
 */
import { ThumbsDown, ThumbsUp } from "lucide-react";
import type { CommunityRating, CommunityVote } from "../../sync/calls/community";
import "./LikeVote.css";

interface LikeVoteProps {
  /** The accessible name. */
  label: string;
  rating: CommunityRating;
  disabled: boolean;
  onVote: (vote: CommunityVote) => void;
}

export function LikeVote({ label, rating, disabled, onVote }: LikeVoteProps) {
  // A pressed thumb sends its own value again, 1 or -1, so the parent has to read a repeated vote
  // as a withdrawal.
  const thumb = (vote: CommunityVote, direction: string) => ({
    "aria-label": `${rating.myVote === vote ? "Zrušit palec" : "Palec"} ${direction}`,
    "aria-pressed": rating.myVote === vote,
    // With `disabled` the button would lose focus on every vote.
    "aria-disabled": disabled,
    // A button that is merely aria-disabled still gets clicks, so the handler has to drop them.
    onClick: () => disabled || onVote(vote),
  });
  return (
    <div className="like-vote num" role="group" aria-label={label}>
      <button type="button" {...thumb(1, "nahoru")}>
        <ThumbsUp /> {rating.likeCount}
      </button>
      <button type="button" {...thumb(-1, "dolů")}>
        <ThumbsDown /> {rating.dislikeCount > 0 && rating.dislikeCount}
      </button>
    </div>
  );
}
