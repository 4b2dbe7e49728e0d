import type { ReactNode } from "react";
import "./VoiceOrb.css";

interface VoiceOrbProps {
  /** Red with running rings while the microphone is on. */
  live?: boolean;
  children: ReactNode;
}

export function VoiceOrb({ live = false, children }: VoiceOrbProps) {
  return (
    <div className={live ? "voice-orb is-live" : "voice-orb"} aria-hidden>
      {children}
    </div>
  );
}
