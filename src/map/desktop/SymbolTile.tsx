interface SymbolTileProps {
  emoji: string;
  /** Without one the tile is tinted with the accent. */
  color?: string;
  size: number;
}

export function SymbolTile({ emoji, color, size }: SymbolTileProps) {
  const style = { "--tile": color && `${color}22`, "--size": `${size}px` };
  return (
    <span className="ds-tile" style={style} aria-hidden>
      <span className="ds-emoji">{emoji}</span>
    </span>
  );
}
