const hasVoiceButton = Object.keys(import.meta.glob("../../*/FabVoice.tsx")).length > 0;

/** A tip for those who can follow it. */
export function DictationTip({ className }: { className: string }) {
  return (
    hasVoiceButton && (
      <p className={className}>
        <b>TIP</b> Řekněte „dvě mlíka, chleba a kilo jablek“ — položky se doplní samy včetně
        množství i kategorie.
      </p>
    )
  );
}
