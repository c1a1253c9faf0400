/**
 * A start script for the publisher's pages. They send JSON to the app with `window.postMessage`, but only
 * after the app has replaced the browser's native function, which they detect by its source text.
 */
export const postMessageScript = `{
  const post = window.postMessage.bind(window);
  window.postMessage = (data, ...rest) =>
    /^\\s*{/.test(data) ? window.ReactNativeWebView.postMessage(data) : post(data, ...rest);
}`;
