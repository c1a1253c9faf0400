/**
 * Lets the publisher's pages send JSON to the app with `window.postMessage`. The pages only do so if the app has
 * replaced the browser's native function. They detect that by the function's source text.
 */
export const postMessageScript = `{
  const post = window.postMessage.bind(window);
  window.postMessage = (data, ...rest) =>
    /^\\s*{/.test(data) ? window.ReactNativeWebView.postMessage(data) : post(data, ...rest);
}`;
