import { ChevronLeft, ChevronRight } from "lucide-react";
import { DayPicker, type DayPickerProps } from "react-day-picker";
import { cs } from "react-day-picker/locale/cs";
import "./base";
import "./buttons.css";
import "./Calendar.css";

const classNames: DayPickerProps["classNames"] = {
  root: "ds-calendar",
  month: "ds-calendar__month",
  month_caption: "ds-calendar__caption",
  button_previous: "ds-icon-button",
  button_next: "ds-icon-button",
  month_grid: "ds-calendar__days",
  day: "ds-calendar__day",
  today: "is-today",
  selected: "is-selected",
  outside: "is-outside",
  disabled: "is-disabled",
  hidden: "is-hidden",
  range_start: "is-range-start",
  range_middle: "is-range-middle",
  range_end: "is-range-end",
};

const components: DayPickerProps["components"] = {
  Chevron: ({ orientation }) => (orientation === "left" ? <ChevronLeft /> : <ChevronRight />),
};

/** A month calendar. Accepts all `DayPicker` props. */
export function Calendar(props: DayPickerProps) {
  return (
    <DayPicker
      showOutsideDays
      navLayout="around"
      locale={cs}
      {...props}
      classNames={{ ...classNames, ...props.classNames }}
      components={{ ...components, ...props.components }}
    />
  );
}
