import type * as phone from './windowSize';

const PHONE = { minWidth: 320, minHeight: 568, width: 430, height: 932 };

const { innerWidth, innerHeight, screen } = globalThis;
const isWide = innerWidth > PHONE.width;
// Use the screen's shorter side, as the phone may be in landscape at launch.
const width = Math.max(
  PHONE.minWidth,
  Math.min(innerWidth, screen.width, screen.height, PHONE.width),
);
// Use a minimum height. Some sizes are a percentage of the height, so a very low window would have no space for text.
const height = Math.max(
  PHONE.minHeight,
  // Don't use `screen.height`, as it includes the browser's toolbars.
  isWide ? Math.min(innerHeight, PHONE.height) : innerHeight,
);

/** The size of the simulated phone's screen, which is a part of the browser page. */
export const windowSize = { width, height };

/** Gives `body` the size of the simulated phone. `contain` keeps fixed elements, e.g. modals, inside `body`. */
const pageStyle = `
  html { display: flex; }
  html, body { overscroll-behavior: none; }
  body {
    flex-shrink: 0;
    width: ${width}px;
    max-height: ${isWide ? `${PHONE.height}px` : 'none'};
    margin: auto;
    contain: layout paint;
    /* A scrollable body would let a swipe at its edge navigate back and leave the app. */
    overflow: visible;
  }
  /* Hide scroll bars: unlike on phones, they would take space from the content. */
  * { scrollbar-width: none; }
  /* Hide scroll bars in older Safari versions. */
  ::-webkit-scrollbar { display: none; }
  /* Elements that only scripts can focus, e.g. a modal's content, need no focus ring. */
  [tabindex='-1']:focus { outline: none; }
  /* Hide empty titles from screen readers. */
  h1:empty { display: none; }
  /* Firefox paints a box behind a disabled switch. */
  input[role='switch'] { background: none; }
  /* Hide the focus ring of text fields: the caret already shows which field has the focus. */
  input:focus, textarea:focus { outline: none; }
`;

/** Scales the simulated phone down if the window becomes narrower, as the app's sizes are fixed at launch. */
function scaleAppToWindow() {
  const { style } = document.documentElement;
  style.setProperty('zoom', String(Math.min(1, window.innerWidth / width)));
}

document.head.append(Object.assign(document.createElement('style'), { textContent: pageStyle }));
window.addEventListener('resize', scaleAppToWindow);
scaleAppToWindow();

({ windowSize }) satisfies typeof phone;
