/*
 * Renders the sign-in and password pages once, at load, and returns one of them by path. Tokens
 * for the sample members are signed at the same time and written into the page, so signing in
 * needs no further request to the server. The page's script turns form submissions and button
 * clicks into messages for the app. Both pages share the style, the address field and the script,
 * which tells them apart by the path.
 */
import { signJwt } from '../services/auth.ts';
import { escapeHtml, renderPage, vornix } from './page.ts';

/**
 * The first member matters: its address fills the email field, and its tokens are used when the
 * field holds an unknown address.
 */
const members: Record<string, number> = {
  'haifeng@vornix.localhost': 7,
  'linyuan@vornix.localhost': 8,
};

/**
 * Keyed by address, so that the script can look up what the user typed. Member 7 gets the refresh
 * token refresh-7.
 */
const tokens = Object.fromEntries(
  Object.entries(members).map(([address, uId]) => [
    address,
    { authorization: signJwt({ uId }), refreshToken: `refresh-${uId}` },
  ]),
);

/** The events that the page can send to the app, with the message for the user. Empty if the event has no message. */
const events: Record<string, string> = {
  SSO_LOGIN_SUCCESS: '',
  SSO_REGISTER_SUCCESS: '',
  SSO_FACEBOOK_SUCCESS: '',
  SSO_TWITTER_SUCCESS: '',
  SSO_SENDEMAIL_SUCCESS: 'mail sent',
  SSO_PASSWORD_REFRESH_SUCCESS: '密码已更新，请重新登录',
  SSO_LOGIN_FAIL: '邮箱或密码不正确',
  SSO_REGISTER_FAIL: '该邮箱已注册',
  SSO_SENDEMAIL_FAIL: '邮件发送失败，请稍后再试',
  SSO_PASSWORD_REFRESH_FAIL: '链接已过期，请重新申请',
  SSO_FACEBOOK_FAIL: 'Facebook 授权未完成',
  SSO_TWITTER_FAIL: 'Twitter 授权未完成',
  SSO_GOBACK_HOME: '',
};

/**
 * The script sets the dark or light class on the root element, and these rules then override the
 * frame's automatic color scheme.
 */
const style = `<style>
:root.dark{color-scheme:dark}:root.light{color-scheme:light}body{background:Canvas;color:CanvasText}
form{display:grid;gap:12px;margin:24px 0}label{font-size:14px;color:#888}
input{box-sizing:border-box;width:100%;height:46px;padding:0 12px;font:inherit;color:inherit;background:none;border:1px solid var(--line);border-radius:6px}
button{font:inherit;color:inherit;background:none;border:1px solid var(--line);border-radius:6px;min-height:44px;padding:6px 12px}
form button{color:#fff;background:var(--own);border:0}.ways{display:flex;gap:12px}.ways button{flex:1}
.links{display:flex;justify-content:space-between;font-size:14px}.links a{color:var(--own)}
details{margin-top:32px;font-size:14px;color:#888}details button{display:block;width:100%;margin-top:8px;text-align:left;font-size:13px;overflow-wrap:anywhere}
</style>`;

/**
 * Runs in the browser. A button's data-tell value is looked up in actions first and otherwise sent
 * as an event, with tokens only for the four success events in the pattern; for others, spreading
 * false adds nothing. The cookies action waits until the tokens are stored for the callback's host
 * before it sends the event, and those messages carry no tokens. On the form, any path but / means
 * the password page. The doubled backslash leaves a single one in the page's regular expression.
 */
const script = `<script>
const tokens = ${JSON.stringify(tokens)}, events = ${JSON.stringify(events)};
document.documentElement.className = / darkMode\\/true/.test(navigator.userAgent) ? 'dark' : 'light';
const callback = new URLSearchParams(location.search).get('callbackUrl');
const sendEventToApp = (type, memberTokens) =>
  window.postMessage(JSON.stringify({ type, message: events[type], ...memberTokens }));
const member = () => tokens[document.querySelector('input')?.value.trim()] ?? Object.values(tokens)[0];
const actions = {
  async cookies() {
    const cookies = { [new URL(callback).hostname]: member() };
    await fetch('/_sandbox/cookies', { method: 'POST', body: JSON.stringify(cookies) });
    // Send the event twice, as some sign-in pages do.
    for (const _ of ['once', 'again']) sendEventToApp('SSO_LOGIN_SUCCESS');
  },
  nothing: () => sendEventToApp('SSO_LOGIN_SUCCESS'),
};
for (const button of document.querySelectorAll('button[data-tell]')) button.onclick = () => {
  const type = button.dataset.tell;
  if (actions[type]) actions[type]();
  else sendEventToApp(type, /^SSO_(LOGIN|REGISTER|FACEBOOK|TWITTER)_SUCCESS$/.test(type) && member());
};
document.querySelector('form')?.addEventListener('submit', (event) => {
  event.preventDefault();
  const [address, password] = event.target.elements;
  const known = tokens[address.value.trim()];
  if (location.pathname !== '/') sendEventToApp('SSO_SENDEMAIL_SUCCESS');
  else if (known && password.value) sendEventToApp('SSO_LOGIN_SUCCESS', known);
  else sendEventToApp('SSO_LOGIN_FAIL');
});
</script>`;

/**
 * Used in both forms and must stay the first field: the script reads the address from the first
 * input, and takes the first two form elements as address and password.
 */
const address = `<div><label for="address">邮箱</label>
<input id="address" type="email" autocomplete="username" value="${Object.keys(members)[0]}"></div>`;

/**
 * The event buttons are generated from events, so a new entry gets its button without further
 * work. An event with an empty message shows just its type, without a line break. The last two
 * buttons name entries of actions instead of events. The form's own button has no data-tell, so it
 * submits the form, which succeeds for a known address with a password that isn't empty.
 */
const signIn = renderPage(
  vornix,
  '登录',
  `${style}<h1>登录 Vornix</h1>
<form novalidate>${address}
<div><label for="password">密码</label><input id="password" type="password" autocomplete="current-password" value="sandbox"></div>
<button>登录</button></form>
<p class="links"><a href="/password">忘记密码？</a><a href="{website}/Pages/PrivacyTerms?app=1">私隐条例</a></p>
<div class="ways"><button data-tell="SSO_FACEBOOK_SUCCESS">Facebook</button><button data-tell="SSO_TWITTER_SUCCESS">Twitter</button></div>
<details><summary>试一试：这个页面能告诉应用的一切</summary>
${Object.entries(events)
  .map(
    ([type, text]) =>
      `<button data-tell="${type}">${type}${text && `<br>${escapeHtml(text)}`}</button>`,
  )
  .join('')}
<button data-tell="cookies">SSO_LOGIN_SUCCESS<br>令牌只在 Cookie 里</button>
<button data-tell="nothing">SSO_LOGIN_SUCCESS<br>没有令牌，也没有 Cookie</button>
</details>${script}`,
);

/**
 * Submitting this form reports SSO_SENDEMAIL_SUCCESS for any address, because the script checks
 * the path before it looks at the fields. The failure event is available from the sign-in page's
 * buttons.
 */
const password = renderPage(
  vornix,
  '重设密码',
  `${style}<h1>重设密码</h1><p>填写注册时用的邮箱，我们会发一封信给您，信里的链接一小时内有效。</p>
<form novalidate>${address}<button>发送邮件</button></form>${script}`,
);

/** For tests, the sign-in page has a button for each event that it can send to the app. */
export const renderSignInPage = (path: string): string =>
  path === '/password' ? password : signIn;
