import { Page } from "framework7-react";
import { type ReactNode, useEffect, useRef } from "react";
import "./VoiceStage.css";

/** The frame of a dictation page: one centred column of a "voice-stage__centre" and its "__actions". */
export function VoiceStage({ name, children }: { name: string; children: ReactNode }) {
  const stage = useRef<HTMLDivElement>(null);
  // Each phase disables or replaces the button that was pressed, which drops the focus.
  useEffect(() => {
    if (document.activeElement !== document.body || !stage.current?.closest(".page-current"))
      return;
    stage.current.querySelector<HTMLElement>(".btn--primary, .voice-stage__record")?.focus();
  });
  return (
    <Page name={name} pageContent={false}>
      <div ref={stage} className="voice-stage">
        {children}
      </div>
    </Page>
  );
}
