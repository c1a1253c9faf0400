/**
 * Replaces `window.postMessage`, so that the publisher's pages can send JSON to the app. The pages read the source text
 * of `window.postMessage` and send nothing if it is still the browser's native function.
 */
export const postMessageScript = `{
  const post = window.postMessage.bind(window);
  window.postMessage = (data, ...rest) =>
    /^\\s*{/.test(data) ? window.ReactNativeWebView.postMessage(data) : post(data, ...rest);
}`;
