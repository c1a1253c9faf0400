import { swallowClick } from '../suppressDragClicks.web';

/** From here on letting go refreshes. */
const ENOUGH = 120;
/** In pixels: a finger that lies still trembles, and a mouse slips while it clicks. */
const STILL = 8;

type Pointing = MouseEvent | TouchEvent;

const placeOf = (event: Pointing) => ('touches' in event ? event.touches[0] : event);

/** Follows a finger or the mouse that pulls a list down while it stands at its top. */
export function onPull(
  list: HTMLElement,
  { pulled, refresh }: { pulled: (distance: number) => void; refresh: () => void },
): () => void {
  const listening = new AbortController();
  let following = new AbortController();

  const follow = (start: Pointing) => {
    const from = placeOf(start);
    if (!from || list.scrollTop > 0) return;
    const isTouch = 'touches' in start;
    let distance = 0;

    const move = (event: Pointing) => {
      const to = placeOf(event);
      if (!to) return;
      const down = to.clientY - from.clientY;
      const aside = Math.abs(to.clientX - from.clientX);
      if (distance === 0) {
        if (Math.max(aside, Math.abs(down)) < STILL) return;
        // Up is scrolling, aside is paging.
        if (down <= aside) return following.abort();
      }
      distance = Math.max(1, down);
      // An ad's frame would keep the mouse to itself, and the list would never hear that it was let go.
      // Below the list, Firefox would roll it after the text that the mouse marks.
      if (!isTouch) Object.assign(list.style, { pointerEvents: 'none', userSelect: 'none' });
      window.getSelection()?.removeAllRanges();
      pulled(distance);
    };
    const letGo = () => {
      following.abort();
      Object.assign(list.style, { pointerEvents: '', userSelect: '' });
      if (distance === 0) return;
      pulled(0);
      if (!isTouch) swallowClick();
      if (distance >= ENOUGH) refresh();
    };

    following.abort();
    following = new AbortController();
    const { signal } = following;
    // Passive: else the browser waits for this code before it scrolls or turns a page.
    window.addEventListener(isTouch ? 'touchmove' : 'mousemove', move, { passive: true, signal });
    window.addEventListener(isTouch ? 'touchend' : 'mouseup', letGo, { signal });
    window.addEventListener('touchcancel', letGo, { signal });
  };

  const { signal } = listening;
  list.addEventListener('touchstart', follow, { passive: true, signal });
  list.addEventListener('mousedown', follow, { signal });
  // A picture under the mouse would come along in place of the list.
  list.addEventListener('dragstart', (event) => event.preventDefault(), { signal });
  return () => {
    listening.abort();
    following.abort();
  };
}
