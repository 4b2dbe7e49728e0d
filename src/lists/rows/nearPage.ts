type OnChange = (near: boolean, height: number) => void;

const listeners = new WeakMap<Element, OnChange>();
const observers = new WeakMap<Element, IntersectionObserver>();

/** Excludes transitions: on Back, a page is visible before it becomes the current one. */
const coveredAtRest = '.page-previous:not([class*="router-transition"] *) *';

function observerOf(page: Element): IntersectionObserver {
  let observer = observers.get(page);
  if (!observer) {
    observer = new IntersectionObserver(
      (entries) => {
        // Nothing intersects on a covered page, but its rows must be there after Back.
        if (page.matches(coveredAtRest)) return;
        for (const { target, isIntersecting, boundingClientRect } of entries) {
          listeners.get(target)?.(isIntersecting, boundingClientRect.height);
        }
      },
      // One screen above and below.
      { root: page, rootMargin: "100% 0px" },
    );
    observers.set(page, observer);
  }
  return observer;
}

/** Reports when an element comes near its page's viewport and when it leaves again. */
export function watchNearness(part: Element, onChange: OnChange): () => void {
  const page = part.closest(".page-content, .cal-body");
  if (!page) return () => {};
  const observer = observerOf(page);
  listeners.set(part, onChange);
  observer.observe(part);
  return () => observer.unobserve(part);
}
