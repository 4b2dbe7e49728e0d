import { Page } from "framework7-react";
import type { ReactNode } from "react";
import "./VoiceStage.css";

/** The frame of a dictation page: one centred column of a "voice-stage__centre" and its "__actions". */
export function VoiceStage({ name, children }: { name: string; children: ReactNode }) {
  return (
    <Page name={name} pageContent={false}>
      <div className="voice-stage">{children}</div>
    </Page>
  );
}
