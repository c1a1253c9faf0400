import type * as phone from './windowSize';

const PHONE = { minWidth: 320, minHeight: 568, width: 430, height: 932 };

const { innerWidth, innerHeight, screen } = globalThis;
const isWide = innerWidth > PHONE.width;
// Users rotate a phone back to portrait soon, so use the shorter side. `screen` includes the browser's toolbars.
const width = Math.max(
  PHONE.minWidth,
  Math.min(innerWidth, screen.width, screen.height, PHONE.width),
);
// Some sizes scale with the window. In a very low window they would leave no space for text, so assume
// a minimum: screens can scroll.
const height = Math.max(
  PHONE.minHeight,
  isWide ? Math.min(innerHeight, PHONE.height) : innerHeight,
);

/** In the browser, the app runs in a frame of a phone's size. */
export const windowSize = { width, height };

/**
 * The page's body is that frame. `contain` makes it the containing block of fixed elements, so that
 * modals and sheets stay inside.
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
    /*
     * Nothing overflows anyway. If the body could scroll, a swipe at its edge would
     * navigate back and leave the app.
     */
    overflow: visible;
  }
  /* On phones, scroll bars overlay the content. Here they would take space from it. */
  * { scrollbar-width: none; }
  /* For older Safari versions. */
  ::-webkit-scrollbar { display: none; }
  /* Elements that only scripts can focus, e.g. a modal's content, need no focus ring. */
  [tabindex='-1']:focus { outline: none; }
  /* A header without a title is not a heading. */
  h1:empty { display: none; }
  /* Firefox paints a box behind a disabled switch. */
  input[role='switch'] { background: none; }
  /* The caret already shows which field has the focus. */
  input:focus, textarea:focus { outline: none; }
`;

/** Sizes are fixed at launch. If the window becomes narrower, scale down the whole frame. */
function scaleToWindow() {
  const { style } = document.documentElement;
  style.setProperty('zoom', String(Math.min(1, window.innerWidth / width)));
}

document.head.append(Object.assign(document.createElement('style'), { textContent: pageStyle }));
window.addEventListener('resize', scaleToWindow);
scaleToWindow();

({ windowSize }) satisfies typeof phone;
