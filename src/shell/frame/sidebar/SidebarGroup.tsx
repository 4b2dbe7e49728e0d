import { ChevronDown } from "lucide-react";
import { type ReactNode, useState } from "react";
import { Collapse } from "../../ds/animation";

interface SidebarGroupProps {
  title: string;
  testId: string;
  children: ReactNode;
}

export function SidebarGroup({ title, testId, children }: SidebarGroupProps) {
  const [open, setOpen] = useState(true);
  return (
    <section>
      <button
        type="button"
        className="ds-nav-group"
        aria-expanded={open}
        data-testid={testId}
        onClick={() => setOpen(!open)}
      >
        {title}
        <ChevronDown />
      </button>
      <Collapse open={open}>{children}</Collapse>
    </section>
  );
}
