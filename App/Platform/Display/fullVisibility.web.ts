import type * as phone from './fullVisibility';

const TOLERANCE = 1;

/** Uses an `IntersectionObserver`. The phone version measures the view with a timer instead. */
export const observeFullVisibility: typeof phone.observeFullVisibility = (
  view,
  onMeasured,
  allowClippedStart = false,
) => {
  // On the web, a view ref is its DOM element.
  const element = view as unknown as HTMLElement;
  const left = allowClippedStart ? element.offsetWidth - 1 : TOLERANCE;
  const observer = new IntersectionObserver(
    (changes) => {
      const last = changes.at(-1);
      if (last) onMeasured(last.intersectionRatio === 1 && last.boundingClientRect.height > 0);
    },
    {
      // Compare with `body`, the simulated phone's screen, which may be anywhere in the browser window.
      root: document.body,
      rootMargin: `${TOLERANCE}px ${TOLERANCE}px ${TOLERANCE}px ${left}px`,
      // Ignore clipping by lists, as the phone version does.
      scrollMargin: '10000px',
      threshold: 1,
    },
  );
  observer.observe(element);
  return () => observer.disconnect();
};

({ observeFullVisibility }) satisfies typeof phone;
