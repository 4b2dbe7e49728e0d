import { useAtomValue } from "jotai";
import { busyCountAtom } from "../../state/busy";
import { GlowEdge } from "../../tour/GlowEdge";

export function BusyGlow() {
  return <GlowEdge loading={useAtomValue(busyCountAtom) > 0} className="busy-edge" />;
}
