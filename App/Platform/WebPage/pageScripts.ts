import { os } from '../os';

/**
 * What the injected script reports to `WebPage`. To add an event: name it here, call `report('name')` in the script
 * below, and handle it in the table `pageEvents` in `webPage.tsx`. If hosts need it, add a prop to `webPageProps.ts` and
 * `webPage.web.tsx`. Frames can send the same events, so don't trust them.
 */
const PAGE_EVENTS = [
  /** A new document has replaced the previous page. */
  'started',
  /** The HTML has been parsed; images may still be loading. */
  'parsed',
  /** First text or image on the screen. Also sent after `pushState` on Android. */
  'painted',
  /** The title, or what is in the history. */
  'stateChanged',
  /** Android only: iOS reports forms in `onShouldStartLoadWithRequest`. */
  'formPosted',
  'enteredFullScreen',
  'leftFullScreen',
] as const;

export type PageEvent = (typeof PAGE_EVENTS)[number];

/** Separates the script's events from the messages that pages send. */
const PREFIX = 'webPage:';

export const reportState = `window.ReactNativeWebView.postMessage('${PREFIX}stateChanged')`;

export const replaceLocation = (url: string) => `location.replace(${JSON.stringify(url)})`;

/** The page may have another origin by now: then it must not receive the message. */
export const dispatchMessage = (data: string, origin: string) =>
  `if (location.origin === ${JSON.stringify(origin)})
    window.dispatchEvent(new MessageEvent('message', { data: ${JSON.stringify(data)} }))`;

/** Undefined if the page itself has sent the message. */
export const parsePageEvent = (data: string): PageEvent | undefined =>
  PAGE_EVENTS.find((event) => data === PREFIX + event);

/** Old web views only dispatch an event for forms that the user submits. */
const reportForms = `if (window.navigation) {
    navigation.addEventListener('navigate', ({ formData }) => formData && report('formPosted'));
  } else addEventListener('submit', (event) => {
    if (event.target.method === 'post' && !event.defaultPrevented) report('formPosted');
  });`;

/**
 * Can be injected several times. In the same document it then only reports again what has loaded: Android can deliver
 * the first reports before `onLoadStart`, which resets the page's stage.
 */
export const makePageScript = (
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
    // The native title changes one frame later.
    new MutationObserver(() => requestAnimationFrame(() => report('stateChanged')))
      .observe(document.head, { childList: true, subtree: true, characterData: true });
    // Also dispatched for videos in frames.
    addEventListener('fullscreenchange', () =>
      report(document.fullscreenElement ? 'enteredFullScreen' : 'leftFullScreen'));
    ${startScript}
  };
  if (document.readyState === 'loading') addEventListener('DOMContentLoaded', start);
  else start();

  ${os === 'android' ? reportForms : ''}
  // Missing in old web views, so nothing may follow.
  new PerformanceObserver(window.__reportStage).observe({ entryTypes: ['paint'] });
}
true;`;
