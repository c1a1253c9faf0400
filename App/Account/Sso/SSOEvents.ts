import { buildConfig } from '@/Backend/buildConfig';
import { fields, optional, text } from '@/Backend/parsers';
import { isInternalLink, parseLink } from '@/Links';
import type { PageMessage } from '@/Platform/WebPage/webPage';

/** What the app does for each event of the sign-in page. `showMessage` shows the text that the page has sent. */
const outcomes = new Map<string, 'signIn' | 'showMessage' | 'showMailSent' | 'goHome'>([
  ['SSO_LOGIN_SUCCESS', 'signIn'],
  ['SSO_REGISTER_SUCCESS', 'signIn'],
  ['SSO_FACEBOOK_SUCCESS', 'signIn'],
  ['SSO_TWITTER_SUCCESS', 'signIn'],
  ['SSO_SENDEMAIL_SUCCESS', 'showMailSent'],
  ['SSO_PASSWORD_REFRESH_SUCCESS', 'showMessage'],
  ['SSO_LOGIN_FAIL', 'showMessage'],
  ['SSO_REGISTER_FAIL', 'showMessage'],
  ['SSO_SENDEMAIL_FAIL', 'showMessage'],
  ['SSO_PASSWORD_REFRESH_FAIL', 'showMessage'],
  ['SSO_FACEBOOK_FAIL', 'showMessage'],
  ['SSO_TWITTER_FAIL', 'showMessage'],
  ['SSO_GOBACK_HOME', 'goHome'],
]);

const parseEvent = fields({
  type: text,
  message: optional(text, ''),
  authorization: optional(text, null),
  refreshToken: optional(text, null),
});

/** Parses an event of the sign-in page. Returns undefined for other messages. */
export function parseSSOEvent({ data }: PageMessage) {
  try {
    const event = parseEvent(JSON.parse(data));
    const outcome = outcomes.get(event.type);
    return outcome && { ...event, outcome };
  } catch {
    return undefined;
  }
}

const { VX_SSO_API_BASE_URL, VX_SSO_API_CALLBACK_URL } = buildConfig;
const signInPages = [VX_SSO_API_BASE_URL, VX_SSO_API_CALLBACK_URL].map(parseLink);

/**
 * Whether the message comes from the publisher's visible page. Other pages and iframes could sign the user in to
 * another account.
 */
export function isFromSignInPage({ origin }: PageMessage, shownUrl: string): boolean {
  const from = parseLink(origin);
  return (
    shownUrl.startsWith(`${origin}/`) &&
    // Reject pages without HTTPS, because they can be forged.
    from.protocol === signInPages[0]?.protocol &&
    (isInternalLink(from) || signInPages.some(({ hostname }) => hostname === from.hostname))
  );
}

/** Sign-in pages of other companies. On these pages, the back button closes the sign-in screen. */
const providers = ['https://m.facebook.com/login.php', 'https://api.twitter.com/'];
export const isSocialLoginPage = (url: string) => providers.some((page) => url.startsWith(page));
