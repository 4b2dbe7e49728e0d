import type { ComponentProps } from "react";
import type { ListStats } from "../sync/calls/shoppingLists";
import { dayBars } from "./statsFigures";
import "./DayBars.css";

interface DayBarsProps extends ComponentProps<"ul"> {
  days: ListStats["days"];
  /** Shown in place of the count 0. */
  zeroText?: string;
}

/** The bar chart of items added per day. Each layout styles it through `className`. */
export function DayBars({ days, zeroText = "0", className, ...rest }: DayBarsProps) {
  return (
    <ul className={`day-bars ${className}`} {...rest}>
      {dayBars(days).map(({ date, count, countText, share, label }, position) => (
        <li key={date} title={countText} style={{ "--share": share, "--position": position }}>
          <span className="day-bars__track" aria-hidden>
            <b>{count || zeroText}</b>
            <i className={count ? undefined : "is-zero"} />
          </span>
          {label}
          <span className="sr-only">: {countText}</span>
        </li>
      ))}
    </ul>
  );
}
