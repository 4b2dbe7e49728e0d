import { useAtom, useAtomValue, useSetAtom } from "jotai";
import { type KeyboardEvent, memo, useEffect, useRef, useState } from "react";
import { BrandName } from "../shell/controls/BrandName";
import { useHaptics } from "../shell/haptics/useHaptics";
import { ArrowRightIcon } from "../shell/icons";
import { useOverlayBackClose } from "../shell/sheets/useOverlayBackClose";
import { guideOpenAtom, guidesCompletedAtom } from "./guideAtoms";
import { type GuideSlide, guideSlides } from "./guideSlides";
import { SceneStage } from "./SceneStage";
import type { SceneProps } from "./scenes/sceneBeats";
import { TourLayer } from "./TourLayer";
import { useSwipe } from "./useSwipe";
import "./Tour.css";

const tourSwipeFraction = 0.2;
const tourEdgeDamping = 0.35;
const closeDelayMs = 450;
const lastIndex = guideSlides.length - 1;

export default function Tour() {
  const [requested, setRequested] = useAtom(guideOpenAtom);
  const completed = useAtomValue(guidesCompletedAtom);
  const setCompleted = useSetAtom(guidesCompletedAtom);
  const { impact } = useHaptics();
  const [index, setIndex] = useState(0);
  const [offset, setOffset] = useState(0);
  const [closing, setClosing] = useState(false);

  function goTo(wanted: number) {
    const next = Math.min(Math.max(wanted, 0), lastIndex);
    if (next === index) return;
    impact();
    setIndex(next);
  }

  function close() {
    impact();
    setClosing(true);
    setTimeout(() => {
      setRequested(false);
      if (!completed) setCompleted(true);
    }, closeDelayMs);
  }
  useOverlayBackClose(close, { enabled: requested });

  const damped = (dx: number) => (index === (dx > 0 ? 0 : lastIndex) ? dx * tourEdgeDamping : dx);
  const swipe = useSwipe({
    onMove: (dx) => setOffset(damped(dx)),
    onEnd(dx, width) {
      setOffset(0);
      if (Math.abs(damped(dx)) > tourSwipeFraction * width) goTo(index - Math.sign(dx));
    },
  });

  function onKeyDown(event: KeyboardEvent) {
    // The app's shortcuts listen on the document.
    event.stopPropagation();
    if (event.key === "ArrowRight") goTo(index + 1);
    if (event.key === "ArrowLeft") goTo(index - 1);
    if (event.key === "Escape") close();
  }

  const mainButton = useRef<HTMLButtonElement>(null);
  useEffect(() => mainButton.current?.focus({ focusVisible: false }), []);

  return (
    <TourLayer
      role="dialog"
      aria-modal
      aria-label="Průvodce"
      tabIndex={-1}
      data-closing={closing}
      onKeyDown={onKeyDown}
    >
      <div className="tour">
        <div className="tour-top">
          <BrandName idPrefix="tour" />
          <button type="button" className="btn btn--text" onClick={close}>
            Přeskočit
          </button>
        </div>
        <div className="tour-viewport" {...swipe}>
          <div
            className="tour-track"
            data-dragging={offset !== 0}
            style={{ transform: `translateX(calc(${-index * 100}% + ${offset}px))` }}
          >
            {guideSlides.map((slide, position) => (
              <Slide
                key={slide.title}
                slide={slide}
                current={position === index}
                active={position === index && !closing}
                armed={Math.abs(position - index) <= 1}
              />
            ))}
          </div>
        </div>
        <p className="sr-only" aria-live="polite">
          {`${index + 1} z ${guideSlides.length}: ${guideSlides[index]?.title}`}
        </p>
        <div className="tour-bottom">
          <div className="tour-dots">
            {guideSlides.map(({ title }, position) => (
              <button
                key={title}
                type="button"
                className="tour-dot"
                aria-label={`Krok ${position + 1}`}
                aria-current={position === index && "step"}
                aria-disabled={position === index}
                onClick={() => goTo(position)}
              />
            ))}
          </div>
          <button
            ref={mainButton}
            type="button"
            className="btn btn--primary tour-next"
            onClick={index === lastIndex ? close : () => goTo(index + 1)}
          >
            {index === lastIndex ? "Začni!" : "Další"}
            <ArrowRightIcon />
          </button>
        </div>
      </div>
    </TourLayer>
  );
}

/** Czech typography never ends a line with a one-letter word. */
const bindShortWords = (text: string) => text.replace(/(?<=\s[aikosuvz]) /gi, "\u00a0");

interface SlideProps extends SceneProps {
  slide: GuideSlide;
  current: boolean;
}

const Slide = memo(function Slide({ slide, current, active, armed }: SlideProps) {
  return (
    <div className="tour-slide" inert={!current}>
      <div className="tour-art">
        {"scene" in slide ? (
          <SceneStage>
            {(armed || !slide.liveMap) && <slide.scene active={active} armed={armed} />}
          </SceneStage>
        ) : (
          <div className={`tour-finale tour-finale--${slide.gradient}`} aria-hidden>
            {slide.emoji}
          </div>
        )}
      </div>
      <div className="tour-text">
        <h2>{slide.title}</h2>
        <p>{bindShortWords(slide.body)}</p>
      </div>
    </div>
  );
});
