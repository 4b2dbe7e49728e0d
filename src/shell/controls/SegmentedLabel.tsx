import type { ReactNode } from "react";
import { segmentIcons } from "../icons";

interface SegmentedLabelProps {
  icon: keyof typeof segmentIcons;
  children: ReactNode;
}

/** Icon and text of one segment of a view switch. */
export function SegmentedLabel({ icon, children }: SegmentedLabelProps) {
  const Icon = segmentIcons[icon];
  return (
    <span className="seg-label">
      <Icon className="seg-label-icon" />
      <span className="seg-label-text">{children}</span>
    </span>
  );
}
