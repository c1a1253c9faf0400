import type * as phone from './window';

const PHONE = { minWidth: 320, width: 430, height: 932 };

const { innerWidth, innerHeight } = globalThis;

const width = Math.max(PHONE.minWidth, Math.min(innerWidth, innerHeight, PHONE.width));
const height = Math.max(width, Math.min(innerHeight, PHONE.height));

/** In the browser the app stands in a frame of the size of a phone. */
export const windowSize = { width, height };

/**
 * The page's body is that frame, so that what lies over the app (modals, sheets) stays inside it too.
 * Sizes are fixed at start: a window that becomes narrower shows the whole frame smaller.
 */
function drawFrame() {
  const { documentElement: page, body } = document;
  Object.assign(body.style, {
    width: `${width}px`,
    height: '100%',
    margin: '0 auto',
    // Makes the body what fixed boxes are placed in.
    contain: 'layout paint',
  });
  const showWhole = () =>
    page.style.setProperty('zoom', String(Math.min(1, window.innerWidth / width)));
  window.addEventListener('resize', showWhole);
  showWhole();
}

drawFrame();

({ windowSize }) satisfies typeof phone;
