import { useEffect, useRef, useState } from "react";
import { MarkdownText } from "../../shell/richtext/MarkdownText";
import "./CartDesc.css";

const linesWhenFolded = 3;

/** A description clamped to three lines, with a toggle when it is longer. */
export function CartDesc({ text }: { text: string | null | undefined }) {
  // The key collapses a new text.
  return text?.trim() ? <Description key={text} text={text} /> : null;
}

function Description({ text }: { text: string }) {
  const [unfolded, setUnfolded] = useState(false);
  const [isLong, setIsLong] = useState(false);
  const block = useRef<HTMLDivElement>(null);

  useEffect(() => {
    const element = block.current;
    if (!element) return;
    const sizes = new ResizeObserver(() => {
      const lineHeight = Number.parseFloat(getComputedStyle(element).lineHeight) || 20;
      const room = unfolded ? linesWhenFolded * lineHeight : element.clientHeight;
      setIsLong(element.scrollHeight > room + 1);
    });
    sizes.observe(element);
    return () => sizes.disconnect();
  }, [unfolded]);

  const flip = () => setUnfolded(!unfolded);
  return (
    <div className="cart-desc">
      {/* biome-ignore lint/a11y/noStaticElementInteractions: the button does the same */}
      {/* biome-ignore lint/a11y/useKeyWithClickEvents: see above */}
      <div
        ref={block}
        className={unfolded ? undefined : "cart-desc__folded"}
        onClick={isLong ? flip : undefined}
      >
        <MarkdownText text={text} />
      </div>
      {isLong && (
        <button type="button" className="cart-desc__toggle" aria-expanded={unfolded} onClick={flip}>
          {unfolded ? "méně" : "víc"}
        </button>
      )}
    </div>
  );
}
