import type * as phone from './fullVisibility';

const TOLERANCE = 1;

/** The browser tells by itself, so that nothing has to look. */
export const observeFullVisibility: typeof phone.observeFullVisibility = (
  view,
  tell,
  allowClippedStart = false,
) => {
  // Here a view is its element.
  const element = view as unknown as HTMLElement;
  const left = allowClippedStart ? element.offsetWidth - 1 : TOLERANCE;
  const observer = new IntersectionObserver(
    (changes) => {
      const last = changes.at(-1);
      if (last) tell(last.intersectionRatio === 1 && last.boundingClientRect.height > 0);
    },
    {
      // The page's body is the phone, and may stand anywhere in the browser's window.
      root: document.body,
      rootMargin: `${TOLERANCE}px ${TOLERANCE}px ${TOLERANCE}px ${left}px`,
      // What a list's own edge cuts off counts as on phones, which know the window alone.
      scrollMargin: '10000px',
      threshold: 1,
    },
  );
  observer.observe(element);
  return () => observer.disconnect();
};

({ observeFullVisibility }) satisfies typeof phone;
