import { externalLink, linkifySegments } from "./links";
import "./LinkifiedText.css";

interface LinkifiedTextProps {
  text: string | null | undefined;
  /** URLs in this text stay plain; see `placeIdentityText`. */
  blocked?: string;
}

export function LinkifiedText({ text, blocked }: LinkifiedTextProps) {
  return linkifySegments(text, blocked).map((segment, index) =>
    segment.type === "link" ? (
      // Framework7 routes every link that lacks the class "external".
      <a key={index} className="external linkified-link" href={segment.href} {...externalLink}>
        {segment.value}
      </a>
    ) : (
      segment.value
    ),
  );
}
