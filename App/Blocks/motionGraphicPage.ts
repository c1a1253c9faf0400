/*
 * Builds a self-contained HTML page around one video. A tap on the video or the button calls
 * `toggle`, and `aria-pressed` follows along: the CSS makes the button transparent while it is
 * true, and the "pause" event sets it back to false. A loading error pauses the video and
 * schedules `load`. The delay doubles before each use, so the waits are 2, 4 and 8 seconds and so
 * on, but a tap during the wait loads at once. The final `load()` comes after the listeners are
 * attached, so that they observe that load from its start.
 */
import { t } from '@/I18n/translator';
import { os } from '@/Platform/os';

/**
 * Single quotes are not replaced, so escaped text must stand in an attribute with double quotes.
 */
const escapes: Record<string, string> = { '&': '&amp;', '"': '&quot;', '<': '&lt;', '>': '&gt;' };
/**
 * A single pass keeps the "&" of a new entity from being escaped again: `?a=1&b=2` becomes
 * `?a=1&amp;b=2`. The pattern and the table must list the same characters, otherwise the fallback
 * deletes a letter.
 */
const escapeHtml = (text: string) => text.replace(/[&"<>]/g, (letter) => escapes[letter] ?? '');

/**
 * Encoding is needed because the colors contain "#", which would otherwise start the URL's
 * fragment and cut off the image. The image is 144 pixels wide but shown at 48, so it stays sharp
 * on screens with a density of up to 3.
 */
const playButton = `data:image/svg+xml,${encodeURIComponent(
  '<svg xmlns="http://www.w3.org/2000/svg" width="144" height="144"><circle cx="72" cy="72" r="70" fill="#0009" stroke="#fff" stroke-width="4"/><path d="M56 42l50 30-50 30z" fill="#fff"/></svg>',
)}`;

/**
 * Appended to the video's URL, so that iOS shows the first frame. Otherwise the area stays empty until the video
 * starts.
 */
const firstFrame = os === 'ios' ? '#t=0.001' : '';

/** Creates an HTML page with a muted inline video. A tap starts and pauses the video. */
export const createMotionGraphicPage = (
  url: string,
) => `<!DOCTYPE html><html><head><meta charset="utf-8">
<meta name="viewport" content="width=device-width, initial-scale=1">
<meta name="color-scheme" content="light dark">
<style>
  html, body, div { margin: 0; padding: 0; -webkit-touch-callout: none; }
  a { user-select: none; -webkit-user-select: none; }
  div { position: relative; }
  /* Reserves the space until the video's size is known. */
  video { display: block; width: 100%; height: 100%; aspect-ratio: auto 16 / 9; }
  input { position: absolute; inset: 0; width: 48px; height: 48px; margin: auto; }
  /* The pause button is transparent, not hidden, so that keyboard users can press it. */
  input[aria-pressed=true] { opacity: 0; }
</style></head><body>
<div><video muted playsinline webkit-playsinline><source src="${escapeHtml(url)}${firstFrame}" type="video/mp4"></video><input type="image" alt="${t('playVideo')}"></div>
<script>
  const video = document.querySelector('video');
  const button = document.querySelector('input');
  const setPressed = (isPressed) => button.setAttribute('aria-pressed', isPressed);
  const start = () => video.play().catch(() => {});
  // The timer of the next retry after a loading error.
  let retryTimer = 0;
  const load = () => {
    clearTimeout(retryTimer);
    retryTimer = 0;
    video.load();
  };
  const toggle = () => {
    if (!video.paused && !video.ended) return video.pause();
    setPressed(true);
    if (retryTimer) load();
    start();
  };
  button.src = ${JSON.stringify(playButton)};
  video.controls = false;
  video.addEventListener('pause', () => { setPressed(false); });
  // Retry after connection errors. Errors of a source element don't bubble, so capture them.
  let retryDelay = 1000;
  video.addEventListener('error', () => {
    video.pause();
    retryTimer = setTimeout(load, retryDelay *= 2);
  }, true);
  ${
    os === 'android'
      ? // Shows the first frame, which is black in Android's WebView otherwise.
        `video.addEventListener('canplay', () => {
    const wasPaused = video.paused || video.ended;
    start();
    if (wasPaused) video.pause();
  }, { once: true });`
      : ''
  }
  for (const one of [video, button]) one.addEventListener('click', toggle);
  load();
</script></body></html>`;
