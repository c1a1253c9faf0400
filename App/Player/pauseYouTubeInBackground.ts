import { os } from '@/Platform/os';

/** In an attribute or a string of a script, not in visible text. */
const embedUrl = /(["'`=][^"'`=\s<>]*youtube(?:-nocookie)?\.com\/embed\/[^"'?\s<>]*)\??/g;

/**
 * Android keeps playing sound in the background, and the app can't reach the page then, so the page pauses its players
 * itself. It repeats the command, as a video may still be buffering. A player that has not loaded yet can't receive
 * commands: an empty frame replaces it until the app is in the foreground.
 *
 * `pauseVideo` removes the poster of a video that was never played. Before the first user gesture in the page or its
 * frames only autoplaying videos can play, so the others are left alone. The focused frame is no indicator: a player
 * that handles touches itself never gets the focus.
 */
const script = `<script>{
  const pauseCommand = JSON.stringify({ event: 'command', func: 'pauseVideo', args: [] });
  const loadedPlayers = new Set();
  const placeholders = new Map();
  const pausePlayers = () => {
    const { userActivation } = navigator;
    const canPlay = !userActivation || userActivation.hasBeenActive ? '' : '[src*="autoplay=1"]';
    for (const player of document.querySelectorAll('iframe[src*="youtube"]' + canPlay)) {
      if (loadedPlayers.has(player)) {
        player.contentWindow.postMessage(pauseCommand, '*');
        continue;
      }
      const placeholder = player.cloneNode();
      placeholder.removeAttribute('src');
      player.replaceWith(placeholder);
      placeholders.set(placeholder, player);
    }
  };
  let timer;
  const update = () => {
    clearInterval(timer);
    if (document.hidden) {
      pausePlayers();
      timer = setInterval(pausePlayers, 200);
    } else {
      placeholders.forEach((player, placeholder) => placeholder.replaceWith(player));
      placeholders.clear();
    }
  };
  document.addEventListener('load', ({ target }) => loadedPlayers.add(target), true);
  document.addEventListener('visibilitychange', update);
  update();
}</script>`;

/** Android: adds a script that pauses the page's YouTube videos while the app is in the background. */
export function pauseYouTubeInBackground(html: string): string {
  const controllable = html.replace(embedUrl, '$1?enablejsapi=1&amp;');
  return os === 'ios' || controllable === html ? html : controllable + script;
}
