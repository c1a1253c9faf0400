/**
 * A start script: pages speak to the app by posting JSON to their own window. They wait until the function for it is no
 * longer the browser's, and see that by its text.
 */
export const postMessageScript = `{
  const post = window.postMessage.bind(window);
  window.postMessage = (data, ...rest) =>
    /^\\s*{/.test(data) ? window.ReactNativeWebView.postMessage(data) : post(data, ...rest);
}`;
