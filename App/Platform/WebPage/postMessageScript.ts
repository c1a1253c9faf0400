/**
 * Lets the publisher's pages send JSON to the app with `window.postMessage`. The pages check the source text of this
 * function and send nothing if it is the browser's native function.
 */
export const postMessageScript = `{
  const post = window.postMessage.bind(window);
  window.postMessage = (data, ...rest) =>
    /^\\s*{/.test(data) ? window.ReactNativeWebView.postMessage(data) : post(data, ...rest);
}`;
