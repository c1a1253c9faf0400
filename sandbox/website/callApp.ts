/**
 * A script for web pages that call the app:
 *
 *   const { payload } = await callApp('SCAN_QR_CODE');
 *
 * Outside the app, the promise never resolves.
 */
export const callAppScript = `<script>
const callApp = (type, payload = {}) => new Promise((resolve) => {
  if (!window.ReactNativeWebView) return;
  const requestId = type + '-' + performance.now();
  addEventListener('message', function onMessage({ data }) {
    const reply = typeof data === 'string' ? JSON.parse(data) : {};
    if (reply.requestId !== requestId) return;
    removeEventListener('message', onMessage);
    resolve(reply);
  });
  window.ReactNativeWebView.postMessage(JSON.stringify({ type, requestId, payload }));
});
addEventListener('load', () => callApp('SET_NAVIGATION_OPTIONS', { headerTitle: document.title }));
</script>`;
