import { os } from '@/Platform/os';

/** Matches the URLs of YouTube players in attributes and in strings of scripts, but not in visible text. */
const embedUrl = /(["'`=][^"'`=\s<>]*youtube(?:-nocookie)?\.com\/embed\/[^"'?\s<>]*)\??/g;

/**
 * Pauses the YouTube players of a page while the app is in the background, when the app can't send commands to the page.
 * Repeats the command, as a video may still be buffering. A player that has not loaded yet can't receive commands: an
 * empty frame replaces it until the app is in the foreground.
 *
 * `pauseVideo` removes the poster of a video that was never played. Before the first user gesture in the page or its
 * frames, only autoplaying videos can play, so the script pauses only those. Don't check which frame has the focus
 * instead: a player that handles touches itself never gets it.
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
