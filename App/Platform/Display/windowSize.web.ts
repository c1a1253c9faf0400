import type * as phone from './windowSize';

const PHONE = { minWidth: 320, minHeight: 568, width: 430, height: 932 };

const { innerWidth, innerHeight, screen } = globalThis;
const isWide = innerWidth > PHONE.width;
// A phone on its side is soon held upright. The browser's own bars take of the window, not of the screen.
const width = Math.max(
  PHONE.minWidth,
  Math.min(innerWidth, screen.width, screen.height, PHONE.width),
);
// Lengths that grow with the phone would leave texts no room in a low window, where screens can scroll.
const height = Math.max(
  PHONE.minHeight,
  isWide ? Math.min(innerHeight, PHONE.height) : innerHeight,
);

/** In the browser the app stands in a frame of the size of a phone. */
export const windowSize = { width, height };

/**
 * The page's body is that frame, so that what lies over the app (modals, sheets) stays inside it too:
 * `contain` makes it what fixed boxes are placed in.
 */
const pageStyle = `
  html { display: flex; }
  html, body { overscroll-behavior: none; }
  body {
    flex-shrink: 0;
    width: ${width}px;
    max-height: ${isWide ? `${PHONE.height}px` : 'none'};
    margin: auto;
    contain: layout paint;
    /* Nothing leaves it anyway. If it could scroll, a swipe at its edge would leave the app. */
    overflow: visible;
  }
  /* On phones they lie over the page. Here they would take room from it, and it is as wide as the screen. */
  * { scrollbar-width: none; }
  /* Older Safaris know them by this name. */
  ::-webkit-scrollbar { display: none; }
  /* What only a script can focus, as the content of a modal, needs no ring. */
  [tabindex='-1']:focus { outline: none; }
  /* A header without a title is no heading. */
  h1:empty { display: none; }
  /* Firefox paints a box behind a switch that is locked. */
  input[role='switch'] { background: none; }
  /* In a field the caret shows where the reader writes. */
  input:focus, textarea:focus { outline: none; }
`;

/** Sizes are fixed at start: a window that becomes narrower shows the whole frame smaller. */
function showWhole() {
  const { style } = document.documentElement;
  style.setProperty('zoom', String(Math.min(1, window.innerWidth / width)));
}

document.head.append(Object.assign(document.createElement('style'), { textContent: pageStyle }));
window.addEventListener('resize', showWhole);
showWhole();

({ windowSize }) satisfies typeof phone;
