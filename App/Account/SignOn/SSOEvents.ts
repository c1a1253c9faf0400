import { buildConfig } from '@/Backend/buildConfig';
import { fields, optional, text } from '@/Backend/parsers';
import { isInternalLink, parseLink } from '@/Links';
import type { PageMessage } from '@/Platform/WebPage/webPage';

/** What the sign-in page tells, and what the app makes of it. `tell` shows the reader the page's own text. */
const outcomes = new Map<string, 'signIn' | 'tell' | 'tellMailSent' | 'goHome'>([
  ['SSO_LOGIN_SUCCESS', 'signIn'],
  ['SSO_REGISTER_SUCCESS', 'signIn'],
  ['SSO_FACEBOOK_SUCCESS', 'signIn'],
  ['SSO_TWITTER_SUCCESS', 'signIn'],
  ['SSO_SENDEMAIL_SUCCESS', 'tellMailSent'],
  ['SSO_PASSWORD_REFRESH_SUCCESS', 'tell'],
  ['SSO_LOGIN_FAIL', 'tell'],
  ['SSO_REGISTER_FAIL', 'tell'],
  ['SSO_SENDEMAIL_FAIL', 'tell'],
  ['SSO_PASSWORD_REFRESH_FAIL', 'tell'],
  ['SSO_FACEBOOK_FAIL', 'tell'],
  ['SSO_TWITTER_FAIL', 'tell'],
  ['SSO_GOBACK_HOME', 'goHome'],
]);

const parseEvent = fields({
  type: text,
  message: optional(text, ''),
  authorization: optional(text, null),
  refreshToken: optional(text, null),
});

/** Nothing, when the page says something else. */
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
 * Links lead the reader from the sign-in page to pages of others. One of those, or a frame in one, could
 * sign him in as somebody else, so only the publisher's own are heard, and only when they are the page shown.
 */
export function isFromSignIn({ origin }: PageMessage, shownUrl: string): boolean {
  const from = parseLink(origin);
  return (
    shownUrl.startsWith(`${origin}/`) &&
    // Whoever sits on the way can change a page that comes by plain http.
    from.protocol === signInPages[0]?.protocol &&
    (isInternalLink(from) || signInPages.some(({ hostname }) => hostname === from.hostname))
  );
}

/** They walk through pages of their own; "back" leaves the sign-in instead. */
const providers = ['https://m.facebook.com/login.php', 'https://api.twitter.com/'];
export const isProviderPage = (url: string) => providers.some((page) => url.startsWith(page));
