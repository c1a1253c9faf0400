import { os } from '@/Platform/os';

/** Matches the URLs of YouTube players in attributes and in strings of scripts, but not in visible text. */
const embedUrl = /(["'`=][^"'`=\s<>]*youtube(?:-nocookie)?\.com\/embed\/[^"'?\s<>]*)\??/g;

/**
 * Pauses the page's YouTube players while the app is in the background. The script runs in the page, because the app
 * can't send commands to the page in the background.
 *
 * - Repeats the pause command, because a video may still be buffering.
 * - Replaces players that are still loading with empty iframes, because such players can't receive commands.
 * - Before the first user gesture, pauses only autoplaying videos. Other videos would lose their poster.
 * - Pauses all players, not only the focused iframe: a player that handles touches itself never gets the focus.
 */
const script = `<script>{
  const pauseCommand = JSON.stringify({ event: 'command', func: 'pauseVideo', args: [] });
  const loadedPlayers = new Set();
  const placeholders = new Map();
  const pausePlayers = () => {
    const { userActivation } = navigator;
    const autoplayFilter = !userActivation || userActivation.hasBeenActive ? '' : '[src*="autoplay=1"]';
    for (const player of document.querySelectorAll('iframe[src*="youtube"]' + autoplayFilter)) {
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
export function addBackgroundPauseScript(html: string): string {
  const controllable = html.replace(embedUrl, '$1?enablejsapi=1&amp;');
  return os === 'ios' || controllable === html ? html : controllable + script;
}
