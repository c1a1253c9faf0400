import { os } from '../os';

/**
 * The events that the injected script reports. Iframes can send the same events, so don't trust them.
 *
 * To add an event, name it here, report it in the script below, and handle it in `pageEvents` in `webPage.tsx`.
 */
const PAGE_EVENTS = [
  /** A new document has replaced the previous page. */
  'started',
  /** The HTML has been parsed; images may still be loading. */
  'parsed',
  /** The first text or image is visible. Also sent after `pushState` on Android. */
  'painted',
  /** The page's title or history has changed. */
  'stateChanged',
  /** The page posts a form. Only sent on Android: on iOS, `onShouldStartLoadWithRequest` reports forms. */
  'formPosted',
  'enteredFullScreen',
  'leftFullScreen',
] as const;

export type PageEvent = (typeof PAGE_EVENTS)[number];

/** Prefix of all messages from the injected script. It distinguishes them from messages that the page itself sends. */
const PREFIX = 'webPage:';

export const reportState = `window.ReactNativeWebView.postMessage('${PREFIX}stateChanged')`;

export const createRedirectScript = (url: string) => `location.replace(${JSON.stringify(url)})`;

/** Returns a script that sends a message to the page, unless the page has another origin by now. */
export const createMessageToPageScript = (data: string, origin: string) =>
  `if (location.origin === ${JSON.stringify(origin)})
    window.dispatchEvent(new MessageEvent('message', { data: ${JSON.stringify(data)} }))`;

/** Returns the event of the injected script, or undefined if the page itself has sent the message. */
export const parsePageEvent = (data: string): PageEvent | undefined =>
  PAGE_EVENTS.find((event) => data === PREFIX + event);

/** Reports posted forms. Old WebViews only report forms that the user submits, not those that a script submits. */
const reportForms = `if (window.navigation) {
    navigation.addEventListener('navigate', ({ formData }) => formData && report('formPosted'));
  } else addEventListener('submit', (event) => {
    if (event.target.method === 'post' && !event.defaultPrevented) report('formPosted');
  });`;

/**
 * Returns a script that reports the page's events, and runs `startScript` once the HTML has been parsed.
 *
 * On Android, the first events can arrive before `onLoadStart`. Running the script again repeats them.
 */
export const createEventReportingScript = (
  startScript: string,
) => `if (window.__reportStage) window.__reportStage();
else {
  const report = (event) => window.ReactNativeWebView.postMessage('${PREFIX}' + event);
  let isParsed = false;
  report('started');
  window.__reportStage = () => {
    if (isParsed) report('parsed');
    if (performance.getEntriesByName('first-contentful-paint').length > 0) report('painted');
  };
  window.__reportStage();

  const start = () => {
    isParsed = true;
    report('parsed');
    // Report one frame later, when the WebView has updated its title.
    new MutationObserver(() => requestAnimationFrame(() => report('stateChanged')))
      .observe(document.head, { childList: true, subtree: true, characterData: true });
    // This also reports full-screen videos in iframes, as the browser dispatches the event in the page, too.
    addEventListener('fullscreenchange', () =>
      report(document.fullscreenElement ? 'enteredFullScreen' : 'leftFullScreen'));
    ${startScript}
  };
  if (document.readyState === 'loading') addEventListener('DOMContentLoaded', start);
  else start();

  ${os === 'android' ? reportForms : ''}
  // Keep this statement at the end: it throws in old WebViews, which have no PerformanceObserver.
  new PerformanceObserver(window.__reportStage).observe({ entryTypes: ['paint'] });
}
true;`;
