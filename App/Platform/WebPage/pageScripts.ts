/**
 * The events that the injected script reports. Iframes can send the same events, so don't trust them.
 *
 * To add an event, name it here, report it in the script below, and handle it in `webPage.tsx`.
 */
const SCRIPT_EVENTS = [
  /** A new document has replaced the previous page. */
  'started',
  /** The first text or image is visible, or the page has loaded without any. Can be sent several times. */
  'appeared',
  /** The page has stopped loading, but is blank. See `reportBlankPageScript`. */
  'stayedBlank',
  /** The page's title or history has changed. */
  'changed',
  'enteredFullScreen',
  'leftFullScreen',
] as const;

export type ScriptEvent = (typeof SCRIPT_EVENTS)[number];

/** Prefix of all messages from the injected script. It distinguishes them from messages that the page itself sends. */
const PREFIX = 'webPage:';

/** Returns the event of the injected script, or undefined if the page itself has sent the message. */
export const parseScriptEvent = (data: string): ScriptEvent | undefined =>
  SCRIPT_EVENTS.find((event) => data === PREFIX + event);

/** Returns a script that sends a message to the page, unless the page has another origin by now. */
export const createMessageToPageScript = (data: string, origin: string) =>
  `if (location.origin === ${JSON.stringify(origin)})
    window.dispatchEvent(new MessageEvent('message', { data: ${JSON.stringify(data)} }))`;

/**
 * If the connection breaks while a page is loading, WebViews report no error. So run this script when a page has stopped
 * loading: 2 seconds later, it reports `stayedBlank` if the page is still blank.
 */
export const reportBlankPageScript =
  'if (window.__reportBlankPage) setTimeout(window.__reportBlankPage, 2000)';

/**
 * Returns a script that reports the page's events, and runs `startScript` once the HTML has been parsed.
 *
 * Android runs the script again when the page changes its URL. The script then only repeats `appeared`.
 */
export const createEventReportingScript = (
  startScript: string,
) => `if (window.__reportAppearance) window.__reportAppearance();
// Android replaces a page that has failed to load with its own error page. Report nothing there.
else if (location.protocol !== 'chrome-error:') {
  const report = (event) => window.ReactNativeWebView.postMessage('${PREFIX}' + event);
  report('started');
  // Some pages never report a paint, e.g. pages that only contain an iframe with a video.
  const isVisible = () => document.readyState === 'complete' ||
    performance.getEntriesByName('first-contentful-paint').length > 0;
  window.__reportAppearance = () => isVisible() && report('appeared');
  // WebKit doesn't report the first paint of a short text until the page has loaded.
  const hasText = () => document.body && document.body.innerText.trim() !== '';
  window.__reportBlankPage = () => report(isVisible() || hasText() ? 'appeared' : 'stayedBlank');
  window.__reportAppearance();
  addEventListener('load', window.__reportAppearance);

  const start = () => {
    // Report one frame later, when the WebView has updated its title.
    new MutationObserver(() => requestAnimationFrame(() => report('changed')))
      .observe(document.head, { childList: true, subtree: true, characterData: true });
    // This also reports full-screen videos in iframes, as the browser dispatches the event in the page, too.
    addEventListener('fullscreenchange', () =>
      report(document.fullscreenElement ? 'enteredFullScreen' : 'leftFullScreen'));
    ${startScript}
  };
  if (document.readyState === 'loading') addEventListener('DOMContentLoaded', start);
  else start();

  // Keep this statement at the end: it throws in old WebViews, which have no PerformanceObserver.
  new PerformanceObserver(window.__reportAppearance).observe({ entryTypes: ['paint'] });
}
true;`;
