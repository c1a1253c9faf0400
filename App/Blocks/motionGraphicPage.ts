import { t } from '@/I18n/translator';
import { os } from '@/Platform/os';

const escapes: Record<string, string> = { '&': '&amp;', '"': '&quot;', '<': '&lt;', '>': '&gt;' };
const escaped = (text: string) => text.replace(/[&"<>]/g, (letter) => escapes[letter] ?? '');

const playButton = `data:image/svg+xml,${encodeURIComponent(
  '<svg xmlns="http://www.w3.org/2000/svg" width="144" height="144"><circle cx="72" cy="72" r="70" fill="#0009" stroke="#fff" stroke-width="4"/><path d="M56 42l50 30-50 30z" fill="#fff"/></svg>',
)}`;

/** iPhones show no picture of a film that stands at its beginning. */
const firstPicture = os === 'ios' ? '#t=0.001' : '';

/** The page that plays a clip: muted, in its place, started and stopped by a tap. */
export const createMotionGraphicPage = (
  address: string,
) => `<!DOCTYPE html><html><head><meta charset="utf-8">
<meta name="viewport" content="width=device-width, initial-scale=1">
<meta name="color-scheme" content="light dark">
<style>
  html, body, div { margin: 0; padding: 0; -webkit-touch-callout: none; }
  a { user-select: none; -webkit-user-select: none; }
  div { position: relative; }
  /* Its room stands before the film tells its own measures. */
  video { display: block; width: 100%; height: 100%; aspect-ratio: auto 16 / 9; }
  input { position: absolute; inset: 0; width: 48px; height: 48px; margin: auto; }
  /* Who uses a keyboard stops the film where he started it. */
  input[aria-pressed=true] { opacity: 0; }
</style></head><body>
<div><video muted playsinline webkit-playsinline><source src="${escaped(address)}${firstPicture}" type="video/mp4"></video><input type="image" alt="${t('playVideo')}"></div>
<script>
  const video = document.querySelector('video');
  const button = document.querySelector('input');
  const press = (isPressed) => button.setAttribute('aria-pressed', isPressed);
  const start = () => video.play().catch(() => {});
  // Set while a film that broke off waits to be loaded again.
  let retry = 0;
  const load = () => {
    clearTimeout(retry);
    retry = 0;
    video.load();
  };
  const toggle = () => {
    if (!video.paused && !video.ended) return video.pause();
    press(true);
    if (retry) load();
    start();
  };
  button.src = ${JSON.stringify(playButton)};
  video.controls = false;
  video.addEventListener('pause', () => { press(false); });
  // What broke off with the network comes back with it. An error of the source does not bubble.
  let pause = 1000;
  video.addEventListener('error', () => {
    video.pause();
    retry = setTimeout(load, pause *= 2);
  }, true);
  ${
    os === 'android'
      ? // Shows the first frame, which Android's web view leaves black.
        `video.addEventListener('canplay', () => {
    const wasStill = video.paused || video.ended;
    start();
    if (wasStill) video.pause();
  }, { once: true });`
      : ''
  }
  for (const one of [video, button]) one.addEventListener('click', toggle);
  load();
</script></body></html>`;
