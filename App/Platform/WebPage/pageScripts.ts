import { os } from '../os';

/*
 * What runs in every page, and what the app hears from it. An iPhone runs some of it before all else. By itself Android
 * waits with all of it for the last picture, so the app hands it over as soon as a page begins.
 */

/** The web view tells of every new address, but of no title that comes after it. */
export const TITLE_CHANGED = 'titleChanged';
const sayTitle = `window.ReactNativeWebView.postMessage('${TITLE_CHANGED}')`;
const watchTitle = `new MutationObserver(() => requestAnimationFrame(() => ${sayTitle}))
  .observe(document.head, { childList: true, subtree: true, characterData: true });`;
/** The first page of all may still be on its way. */
export const askWhere = `if (location.protocol !== 'about:') ${sayTitle}; true;`;

/** Told for the frames in the page, too. */
export const FILLS_SCREEN = 'fillsScreen';
export const IS_IN_PLACE = 'isInPlace';
const watchFullScreen = `addEventListener('fullscreenchange', () =>
  window.ReactNativeWebView.postMessage(document.fullscreenElement ? '${FILLS_SCREEN}' : '${IS_IN_PLACE}')
);`;

/** Told by the page itself, before it shows anything. */
export const IS_NEW = 'isNew';
const sayNew = `window.ReactNativeWebView.postMessage('${IS_NEW}');`;

/** The page posts a form. Old web views tell only of those that the reader sends off. */
export const IS_POSTED = 'isPosted';
const watchForms = `{
  const tell = () => window.ReactNativeWebView.postMessage('${IS_POSTED}');
  if (window.navigation) navigation.addEventListener('navigate', ({ formData }) => formData && tell());
  else addEventListener('submit', (event) => {
    if (event.target.method === 'post' && !event.defaultPrevented) tell();
  });
}`;

/** Something of the page can be seen. Old web views can't tell, and stop here. */
export const IS_DRAWN = 'isDrawn';
const watchDrawing = `{
  const tell = () => {
    const [drawn] = performance.getEntriesByName('first-contentful-paint');
    if (drawn) window.ReactNativeWebView.postMessage('${IS_DRAWN}');
  };
  tell();
  new PerformanceObserver(tell).observe({ entryTypes: ['paint'] });
}`;

/** Does it when the text of a page is there, and some of it at once, however often it is handed over. */
const once = (whenThere: string[], atOnce: string[]) => `if (!window.__INJECTED_HISTORY) {
  window.__INJECTED_HISTORY = true;
  const start = () => {
    ${whenThere.join('\n')}
  };
  if (document.readyState === 'loading') addEventListener('DOMContentLoaded', start);
  else start();
  ${atOnce.join('\n')}
}
true;`;

export const scriptsOf = (startScript: string) => ({
  injectedJavaScriptBeforeContentLoaded: os === 'ios' ? sayNew + watchDrawing : undefined,
  injectedJavaScript: once(
    [watchTitle, watchFullScreen, startScript],
    os === 'android' ? [watchForms, watchDrawing] : [],
  ),
});
