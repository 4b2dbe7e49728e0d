import { selectByArrowKeys } from "./selectByArrowKeys";

interface StarRatingProps {
  /** 1 to 5; anything else means no rating. */
  value?: number | null;
  /** Tapping the current rating clears it. */
  onChange?: (value: number | null) => void;
  readOnly?: boolean;
  selectedOnly?: boolean;
  size?: "sm" | "md";
  className?: string;
  ariaLabel?: string;
}

const stars = [
  { star: 1, label: "1 hvězdička" },
  { star: 2, label: "2 hvězdičky" },
  { star: 3, label: "3 hvězdičky" },
  { star: 4, label: "4 hvězdičky" },
  { star: 5, label: "5 hvězdiček" },
];

export function StarRating({
  value = null,
  onChange,
  readOnly = false,
  selectedOnly = false,
  size = "md",
  className,
  ariaLabel = "Hodnocení",
}: StarRatingProps) {
  const rating = typeof value === "number" && value >= 1 && value <= 5 ? value : 0;
  const classes = [
    "star-rating",
    `star-rating-${size}`,
    readOnly && "is-readonly",
    rating > 0 && "has-value",
    className,
  ];
  const group = { className: classes.filter(Boolean).join(" "), "aria-label": ariaLabel };
  const look = (star: number) => ({
    className: star <= rating ? "is-on" : undefined,
    children: star <= rating ? "★" : "☆",
  });
  const shown = stars.filter(({ star }) => !selectedOnly || star <= rating);

  if (readOnly) {
    return (
      <span role="img" {...group}>
        {shown.map(({ star }) => (
          <span key={star} aria-hidden {...look(star)} />
        ))}
      </span>
    );
  }
  return (
    <span role="radiogroup" onKeyDown={selectByArrowKeys} {...group}>
      {shown.map(({ star, label }) => (
        <button
          key={star}
          type="button"
          role="radio"
          tabIndex={star === (rating || 1) ? 0 : -1}
          aria-checked={star === rating}
          aria-label={label}
          onClick={(event) => {
            event.stopPropagation();
            onChange?.(star === rating ? null : star);
          }}
          {...look(star)}
        />
      ))}
    </span>
  );
}
