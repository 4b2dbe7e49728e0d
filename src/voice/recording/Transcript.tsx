import { useLayoutEffect, useRef } from "react";

/** A growing text whose latest words stay in view. The parent's stylesheet limits its height. */
export function Transcript({ text }: { text: string }) {
  const paragraph = useRef<HTMLParagraphElement>(null);
  useLayoutEffect(() => {
    if (text) paragraph.current?.scrollTo({ top: paragraph.current.scrollHeight });
  }, [text]);
  return (
    <p ref={paragraph} className="voice-transcript">
      {text}
    </p>
  );
}
