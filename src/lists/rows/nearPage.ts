type OnChange = (near: boolean, height: number) => void;

const listeners = new WeakMap<Element, OnChange>();
const observers = new WeakMap<Element, IntersectionObserver>();

/** When the user comes back, the page is in sight before it is the current one. */
const coveredAtRest = '.page-previous:not([class*="router-transition"] *) *';

function observerOf(page: Element): IntersectionObserver {
  let observer = observers.get(page);
  if (!observer) {
    observer = new IntersectionObserver(
      (entries) => {
        // Nothing on a covered page is near, and all of it is needed when the user comes back.
        if (page.matches(coveredAtRest)) return;
        for (const { target, isIntersecting, boundingClientRect } of entries) {
          listeners.get(target)?.(isIntersecting, boundingClientRect.height);
        }
      },
      // A screen above and below.
      { root: page, rootMargin: "100% 0px" },
    );
    observers.set(page, observer);
  }
  return observer;
}

/** Tells when a part of a page comes near what is visible, and when it is far again. */
export function watchNearness(part: Element, onChange: OnChange): () => void {
  const page = part.closest(".page-content, .cal-body");
  if (!page) return () => {};
  const observer = observerOf(page);
  listeners.set(part, onChange);
  observer.observe(part);
  return () => observer.unobserve(part);
}
