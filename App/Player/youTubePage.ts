import { os } from '@/Platform/os';
import type { PageSource } from '@/Platform/webPage';
import { madePage } from '@/Web';
import { makeYouTubeVideoUrlForAndroid } from './youTube';

const fill = '<style>html, body { height: 100%; margin: 0; background: black; }</style>';

/**
 * Android lets the films of web pages sound on while the app rests, and nothing of the app reaches a page then. A film
 * whose player has not come yet does so when the reader is back; any other is told to pause for as long as he is away,
 * since it may still load.
 */
const silentAtRest = `<script>
  const film = document.querySelector('iframe');
  const pause = JSON.stringify({ event: 'command', func: 'pauseVideo', args: [] });
  let hasCome = false;
  let timer;
  film.onload = () => {
    hasCome = true;
  };
  document.addEventListener('visibilitychange', () => {
    clearInterval(timer);
    if (!document.hidden) {
      if (!film.isConnected) document.body.append(film);
    } else if (hasCome) timer = setInterval(() => film.contentWindow.postMessage(pause, '*'), 200);
    else film.remove();
  });
</script>`;

/** YouTube plays nothing for an app that does not say which one it is: here by the page around its frame. */
export const youTubePage = (videoId: string): PageSource =>
  madePage(fill + makeYouTubeVideoUrlForAndroid(videoId) + (os === 'android' ? silentAtRest : ''));
