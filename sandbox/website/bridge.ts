import { networkInterfaces } from 'node:os';
import { signJwt } from '../services/auth.ts';
import { webPageAccessKey } from '../services/remoteConfig.ts';
import { renderPage, vornix } from './page.ts';

const addresses = Object.values(networkInterfaces()).flatMap((found = []) => found);
/** Domains that may use `appKey`. Phones can't open `localhost`, so they use domains with an IP address. */
const domains = ['localhost', ...addresses.map(({ address }) => `${address}.nip.io`)].flatMap(
  (host) => [`vornix.${host}`, `northshore.${host}`],
);

/** A JWT that lets the page read these user tokens. The signing key is not secret: every app receives the key. */
const appKey = signJwt(
  { domains, scopes: { GET_JWT: ['comment', 'memberJwt'] } },
  webPageAccessKey,
);

/** The requests that a web page can send to the app, with a sample payload. */
const requests: Record<string, object> = {
  INIT: { appKey },
  GET_JWT: { withLogin: false },
  GET_DEVICE_ID: {},
  GET_LOCATION: {},
  CHECK_NOTIFICATION_SETTING: {},
  IS_PACKAGE_INSTALLED: { packageName: 'clubride' },
  SCAN_QR_CODE: {},
  BIND_PHONE: {},
  NAVIGATE_GO_BACK: {},
  NAVIGATE_TO_APP_VIA_DEEPLINK: { link: 'zabro://search?keyword=海岸' },
  NAVIGATE_TO_ARTICLE: { articleId: 64001 },
  OPEN_NATIVE_IN_APP_BROWSER: { url: '{website}/tides', useChrome: false },
  OPEN_SHARE_DIALOG: { message: '本周观潮指南', url: 'https://www.vornix.localhost/tides' },
  SET_ENABLE_ANDROID_HARDWARE_BACK_POP_STACK: { enable: true },
  SET_NAVIGATION_OPTIONS: { headerTitle: '页面自己的标题' },
  CREATE_TICKETING_ORDER: { ticketOrders: [] },
  TRACK_PAGE_EVENT: { category: 'trial', action: 'tap', value: { day: 3 } },
  TRACK_PAGE_PAGEVIEW: { url: '/bridge' },
  GTM_EVENT: { event: 'trial', params: { day: 3 } },
};

/** A page to test the app's bridge manually. Each button sends a request and shows the response. */
export const bridge = renderPage(
  vornix,
  '网页可以向应用要什么',
  `<style>
  textarea{box-sizing:border-box;width:100%;font:14px/1.5 monospace;color:inherit;background:none}
  button{font:inherit;font-size:14px;padding:6px 10px;color:inherit;background:none;border:1px solid var(--own);border-radius:6px}
  output{display:block;min-height:1.8em;font:13px/1.6 monospace;overflow-wrap:anywhere;white-space:pre-wrap}
  </style>
  <h1>网页可以向应用要什么</h1><p>改一改要发送的内容，再点按钮。下面一行是应用的答复。</p>
  <ul>${Object.entries(requests)
    .map(
      ([type, payload]) =>
        `<li><textarea aria-label="${type}" rows="2">${JSON.stringify(payload)}</textarea>
        <button data-type="${type}">${type}</button><output data-type="${type}"></output></li>`,
    )
    .join('')}</ul>
  <script>
  for (const button of document.querySelectorAll('button')) button.onclick = () => {
    const payload = JSON.parse(button.previousElementSibling.value || '{}');
    button.nextElementSibling.value = '…';
    window.postMessage(JSON.stringify({ type: button.dataset.type, requestId: button.dataset.type, payload }));
  };
  addEventListener('message', ({ data }) => {
    if (typeof data !== 'string') return;
    const { requestId, ...reply } = JSON.parse(data);
    const output = document.querySelector('output[data-type="' + requestId + '"]');
    if (output) output.value = JSON.stringify(reply);
  });
  </script>`,
);
