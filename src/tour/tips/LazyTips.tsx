import { useEffect, useRef, useState } from "react";
import { framePart } from "../../shell/framePart";

const RecommendedTips = framePart("RecommendedTips", () => import("./RecommendedTips"));

/** Reserves space for the tip card, and loads the tips once the page is scrolled near it. */
export function LazyTips() {
  const slot = useRef<HTMLDivElement>(null);
  const [isNear, setNear] = useState(false);
  useEffect(() => {
    if (!slot.current) return;
    const observer = new IntersectionObserver(
      (entries) => entries.some((entry) => entry.isIntersecting) && setNear(true),
      { root: slot.current.closest(".page-content"), rootMargin: "300px" },
    );
    observer.observe(slot.current);
    return () => observer.disconnect();
  }, []);
  return (
    <div ref={slot} style={{ display: "grid", minHeight: 80 }}>
      {isNear && <RecommendedTips />}
    </div>
  );
}
