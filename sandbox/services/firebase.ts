/*
 * Imitates four Firebase endpoints: creating an installation, issuing a token, fetching the Remote
 * Config, and taking Analytics events. Tokens are derived from the installation ID, so nothing is
 * stored between calls. A fetch lays the sandbox's own config over the samples, converts the texts
 * if needed, and hashes the result into an ETag. The filter for Analytics events is separate from
 * the route, which ignores its input.
 */
import { createHash, randomUUID } from 'node:crypto';
import { post, type Request, respond, type Service } from '../service.ts';
import { loadTraditionalConverter } from '../traditionalChinese.ts';
import { sampleConfig } from './remoteConfig.ts';

const respondWithFirebaseError = (status: string, message: string) =>
  respond(400, { error: { code: 400, message, status } });

/**
 * Looks only at own entries, so a name such as "constructor" gives undefined rather than an
 * inherited value. Null and primitive bodies also give undefined.
 */
const getProperty = (body: unknown, name: string): unknown =>
  typeof body === 'object' && body !== null
    ? Object.entries(body).find(([key]) => key === name)?.[1]
    : undefined;

const isValidEventOrParamName = (name: unknown) => /^[a-z]\w{0,39}$/i.test(String(name));
/**
 * Spreading the string counts code points, so an emoji that takes two UTF-16 units counts once
 * towards the 100. Objects, arrays and null are rejected.
 */
const isValidParamValue = (value: unknown) =>
  typeof value === 'string' ? [...value].length <= 100 : /^(number|boolean)$/.test(typeof value);

function isAcceptedEvent(event: unknown): boolean {
  // An event without params counts as having none and can still be accepted.
  const params = Object.entries(getProperty(event, 'params') ?? {});
  return (
    isValidEventOrParamName(getProperty(event, 'name')) &&
    params.length <= 25 &&
    params.every(([name, value]) => isValidEventOrParamName(name) && isValidParamValue(value))
  );
}

/** Google Analytics responds with success to all events, but silently drops invalid ones. */
export function removeInvalidAnalyticsEvents(body: unknown): unknown {
  const events = getProperty(body, 'events');
  if (!Array.isArray(events)) return body;
  // If the instance ID isn't 32 hex digits, the whole batch is emptied, just as when it has more
  // than 25 events.
  const isKnown = /^[\da-f]{32}$/i.test(String(getProperty(body, 'app_instance_id')));
  return {
    ...Object(body),
    events: isKnown && events.length <= 25 ? events.filter(isAcceptedEvent) : [],
  };
}

/** The public REST APIs of Firebase Installations and Remote Config, and an endpoint for Analytics events. */
export const firebase: Service = ({ config }) => [
  post('v1/projects/:project/installations', ({ params, body }) => {
    if (!getProperty(body, 'appId'))
      return respondWithFirebaseError('INVALID_ARGUMENT', 'appId is missing');
    // Keeps an ID that the app already has. Otherwise it takes the first 22 of the UUID's 32 hex
    // digits.
    const fid = String(getProperty(body, 'fid') || randomUUID().replaceAll('-', '').slice(0, 22));
    return {
      name: `projects/${params.project}/installations/${fid}`,
      fid,
      refreshToken: `refresh-${fid}`,
      authToken: { token: `token-${fid}`, expiresIn: '604800s' },
    };
  }),
  post('v1/projects/:project/installations/:fid/authTokens:generate', ({ params }) => ({
    token: `token-${params.fid}`,
    expiresIn: '604800s',
  })),
  post(
    'v1/projects/:project/namespaces/firebase:fetch',
    async ({ body, headers }: Request<never>) => {
      if (!getProperty(body, 'appInstanceId')) {
        return respondWithFirebaseError('INVALID_ARGUMENT', 'appInstanceId is missing');
      }
      // The sandbox only has simplified Chinese texts, so convert them if the app requests traditional Chinese.
      const inScript =
        getProperty(body, 'languageCode') === 'zh-Hant-TW'
          ? await loadTraditionalConverter()
          : (text: string) => text;
      // A null in the sandbox's config removes the sample key from the response instead of sending
      // an empty value.
      const entries = Object.fromEntries(
        Object.entries({ ...sampleConfig, ...config }).flatMap(([key, value]) =>
          value === null ? [] : [[key, inScript(value)]],
        ),
      );
      // The hash covers the converted texts, so the two scripts get different ETags and a changed
      // config is never answered with NO_CHANGE.
      const version = createHash('sha1').update(JSON.stringify(entries)).digest('hex').slice(0, 12);
      const etag = `etag-sandbox-firebase-fetch-${version}`;
      return headers['if-none-match'] === etag
        ? respond(200, { state: 'NO_CHANGE' }, { ETag: etag })
        : respond(200, { entries, state: 'UPDATE', templateVersion: '1' }, { ETag: etag });
    },
  ),
  post('analytics', () => undefined),
];
