export function DictationTip({ className }: { className: string }) {
  return (
    <p className={className}>
      <b>TIP</b> Řekněte „dvě mlíka, chleba a kilo jablek“ — položky se doplní samy včetně množství
      i kategorie.
    </p>
  );
}
