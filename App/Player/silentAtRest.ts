import { os } from '@/Platform/os';

const film = /(youtube(?:-nocookie)?\.com\/embed\/[^"'?\s]*)\??/g;

/**
 * YouTube's films in a page, while the app rests. Android lets them sound on, and nothing of the app reaches a page
 * then. One whose player has not come yet does so when the reader is back, and leaves its place empty until then; any
 * other is told to pause for as long as he is away, since it may still load.
 */
const script = `<script>{
  const pause = JSON.stringify({ event: 'command', func: 'pauseVideo', args: [] });
  const come = new Set();
  const places = new Map();
  const silence = () => {
    for (const film of document.querySelectorAll('iframe[src*="youtube"]')) {
      if (come.has(film)) {
        film.contentWindow.postMessage(pause, '*');
        continue;
      }
      const place = film.cloneNode();
      place.removeAttribute('src');
      film.replaceWith(place);
      places.set(place, film);
    }
  };
  let timer;
  const follow = () => {
    clearInterval(timer);
    if (document.hidden) {
      silence();
      timer = setInterval(silence, 200);
    } else {
      places.forEach((film, place) => place.replaceWith(film));
      places.clear();
    }
  };
  document.addEventListener('load', ({ target }) => come.add(target), true);
  document.addEventListener('visibilitychange', follow);
  follow();
}</script>`;

/** A page whose films, if they are YouTube's, are silent while the app rests. They obey if their address says so. */
export function silentAtRest(html: string): string {
  const obeying = html.replace(film, '$1?enablejsapi=1&amp;');
  return os === 'ios' || obeying === html ? html : obeying + script;
}
