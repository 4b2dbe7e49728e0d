/*
 * Supplies the drawn map, the pins and two sample places that scenes share. Positions are
 * percentages of the map's box, so a pin keeps its spot when the box changes size.
 */
import type { ReactNode } from "react";
import "./mapParts.css";

/** A stylised town that fills its parent. Like real tiles it is light in every theme. */
export function SketchMap() {
  // Shapes are painted in document order, so the roads lie over the river. The main road is drawn
  // twice along one path: 13 wide in white, then 8 in yellow, which leaves a white edge of 2.5 on
  // either side.
  return (
    <svg className="scene-map" viewBox="0 0 360 290" fill="none" aria-hidden="true">
      <path fill="#f1eee6" d="M0 0h360v290H0z" />
      <path
        fill="#e6e0d3"
        stroke="#e6e0d3"
        strokeWidth="8"
        strokeLinejoin="round"
        d="M150 14h38v34h-38zM150 66h42v40h-42zM232 66h44v32h-44zM294 62h54v28h-54zM14 168h50v30H14zM84 164h44v38H84zM148 158h50v34h-50zM242 146h44v44h-44zM304 138h46v52h-46zM228 12h48v36h-48z"
      />
      <path
        fill="#cde6c3"
        d="M22 50c10-26 60-30 86-16s28 52 12 72-62 20-84 8S14 72 22 50zM294 0h66v44h-52c-10 0-14-6-14-14z"
      />
      <path stroke="#b4d7ee" strokeWidth="34" d="M-20 236c60-16 100 18 170 22s130-42 230-24" />
      <path stroke="#fff" strokeWidth="10" d="M206-10c2 80 14 160 22 310" />
      <path stroke="#fff" strokeWidth="13" d="M-10 146c120 4 240-22 380-38" />
      <path stroke="#f8d68a" strokeWidth="8" d="M-10 146c120 4 240-22 380-38" />
    </svg>
  );
}

/** In per cent of the map's box. */
export interface MapPosition {
  x: number;
  y: number;
}

/**
 * `{ x: 48, y: 46 }` becomes `left: 48%; top: 46%`, which takes effect only on an element that CSS
 * positions.
 */
export const placedAt = ({ x, y }: MapPosition) => ({ left: `${x}%`, top: `${y}%` });

interface PinProps {
  at: MapPosition;
  color: string;
  name?: string;
  look?: "selected" | "dimmed" | "pulsing";
  children: ReactNode;
}

/**
 * The emoji is hidden from assistive technology while the name stays readable. `--pulse` is set
 * for every look, though the pulse class is added for one.
 */
export function Pin({ at, color, name, look, children }: PinProps) {
  return (
    <span
      className={look === "pulsing" ? "scene-pin scene-pulse" : "scene-pin"}
      style={{ ...placedAt(at), "--pulse": color }}
      data-look={look}
    >
      {name && <b>{name}</b>}
      <span aria-hidden>{children}</span>
    </span>
  );
}

export const cafe = {
  emoji: "☕",
  color: "#d1493f",
  name: "Kavárna U Lípy",
  address: "Lipová 12, Praha",
  about: "Výběrová káva, domácí koláče a tichý dvorek.",
};
export const castle = { emoji: "🏰", color: "#8b5cc7", name: "Starý hrad" };
