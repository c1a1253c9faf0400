/*
 * Signs and reads HS256 JSON Web Tokens, and trades a member's `userJwt` for the app's access
 * tokens. The handler decodes the posted token, answers 401 if it is unreadable or expired, and
 * then signs a copy of its claims for each service and feed.
 */
import { createHmac } from 'node:crypto';
import { post, respondWithError, type Service } from '../service.ts';

const WEEK = 7 * 24 * 3600;

type Claims = Record<string, unknown>;

export function signJwt(claims: Claims, secret = 'sandbox'): string {
  const part = (value: object) => Buffer.from(JSON.stringify(value)).toString('base64url');
  const signed = `${part({ alg: 'HS256', typ: 'JWT' })}.${part(claims)}`;
  return `${signed}.${createHmac('sha256', secret).update(signed).digest('base64url')}`;
}

export function decodeJwt(jwt: unknown): Claims | undefined {
  try {
    const claims = JSON.parse(
      Buffer.from(String(jwt).split('.')[1] ?? '', 'base64url').toString('utf8'),
    );
    // JSON such as `5` or `null` parses without an error but holds no claims, so it counts as
    // unreadable too.
    return typeof claims === 'object' && claims !== null ? claims : undefined;
  } catch {
    return undefined;
  }
}

/** The feeds with notifications. The app needs a separate access token for each feed. */
const feeds = ['userfeed', 'newsfeed', 'promptfeed'];

export const auth: Service = () => [
  post('auth/generateTokens', ({ body }) => {
    const given = typeof body === 'object' && body !== null && 'userJwt' in body && body.userJwt;
    const member = decodeJwt(given);
    if (!member) return respondWithError(401, 'userJwt is missing or invalid');
    // `exp` is in seconds and `Date.now()` in milliseconds. A token without `exp` never expires
    // here.
    if (Number(member.exp ?? Infinity) * 1000 < Date.now())
      return respondWithError(401, 'userJwt has expired');
    const exp = Math.floor(Date.now() / 1000) + WEEK;
    // `service` and `exp` come after the spread, so they replace claims of the same name in the
    // given token.
    const token = (service: string) => signJwt({ ...member, service, exp });
    const entry = (service: string) => [service, { token: token(service) }];
    return {
      items: {
        ...Object.fromEntries(
          ['userJwt', 'legacy', 'ticketing', 'pua', 'ugcReaction', 'pgcReaction'].map(entry),
        ),
        notificationCenter: Object.fromEntries(feeds.map((feed) => [feed, token(feed)])),
        currency: { transactionNotiFeedToken: token('currency') },
      },
    };
  }),
];
