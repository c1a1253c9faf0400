/**
 * The browser has one history for the app and all pages in its frames. The app adds an entry of its own, so that the
 * browser's "back" leads from there to the entry before, and the reader stays in the app. Frames add theirs above it.
 */
const OWN = 'app';

const layEntry = () => history.pushState(OWN, '');

/** How many of the next moves are the app's own. */
let expected = 0;

/** Hears the browser's "back", and lets the reader leave the app when the press has closed nothing. */
export function onBrowserBack(close: () => boolean): void {
  const stay = () => {
    if (history.state !== OWN) layEntry();
  };
  stay();
  // Who wanted to leave and had come from nowhere has left it behind.
  addEventListener('click', stay, true);
  addEventListener('popstate', () => {
    if (expected > 0) expected -= 1;
    else if (close()) layEntry();
    else history.back();
  });
}

/** Something comes to lie over a frame: "back" is for that, until the returned function is called. */
export function coverFrame(): () => void {
  layEntry();
  return () => {
    expected += 1;
    history.back();
  };
}
