import type { ReactNode } from "react";
import "./cards.css";

/** The card gradients are those of the four basic list colours. */
export const cardGradients = { c1: "color-1", c2: "color-2", c3: "color-3", c4: "color-4" };

interface StatCardProps {
  label: string;
  value: ReactNode;
  sub?: string;
  gradient?: keyof typeof cardGradients;
  onClick?: () => void;
}

export function StatCard({ label, value, sub, gradient = "c4", onClick }: StatCardProps) {
  const className = `insight-card ${cardGradients[gradient]}`;
  const content = (
    <>
      <span className="insight-card__caption">{label}</span>
      <b className="insight-card__value">{value}</b>
      {sub && <span className="insight-card__line">{sub}</span>}
    </>
  );
  return onClick ? (
    <button type="button" className={className} onClick={onClick}>
      {content}
    </button>
  ) : (
    <div className={className}>{content}</div>
  );
}
