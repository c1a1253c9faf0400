import { buildConfig } from '@/Backend/buildConfig';
import { os } from '@/Platform/os';
import { createSessionParamsGetter } from './firebaseSession';
import { APP_GTM_EVENT } from './GTMConstants';
import { type Batch, createSendingQueue } from './sendingQueue';
import type { AccountProfile, AnalyticsService } from './Tracker';
import { joinObjectValues } from './toGaPiwikData';

/** `at` is in milliseconds. */
type Hit = { at: number; profile: AccountProfile; name: string; params: object };

const [appId, secret] =
  os === 'ios'
    ? [buildConfig.FIREBASE_APP_ID_IOS, buildConfig.FIREBASE_ANALYTICS_SECRET_IOS]
    : [buildConfig.FIREBASE_APP_ID_ANDROID, buildConfig.FIREBASE_ANALYTICS_SECRET_ANDROID];

const MAX_NAME_LENGTH = 24;
const MAX_STRING_LENGTH = 100;
/** Google Analytics accepts events up to 72 hours old. Keep one hour in reserve for the upload. */
const MAX_AGE = 71 * 60 * 60 * 1000;

/** Sends events to Firebase Analytics with the Measurement Protocol. */
export function createFirebaseTracker(initialProfile: AccountProfile): AnalyticsService {
  const queue = createSendingQueue<Hit>({ key: 'firebaseHits', createRequest });
  const getSessionParams = createSessionParamsGetter();
  let profile = initialProfile;
  const add = (name: string, params: object) =>
    queue.add({
      at: Date.now(),
      profile,
      name,
      params: { ...params, ...getSessionParams() },
    });

  return {
    trackScreenView(name) {
      add('screen_view', { screen_name: name });
      return `Firebase screen: ${name}`;
    },
    trackEvent(category, action, { piwik } = {}) {
      const key = action === APP_GTM_EVENT.GTM_EVENT ? 'EventAction' : 'e_c';
      add(action.slice(0, MAX_NAME_LENGTH), { ...payloadToParams(piwik), [key]: category });
      return `Firebase event -- \nc: ${category} a: ${action}\nl: ${joinObjectValues(piwik)}`;
    },
    setProfile(newProfile) {
      profile = newProfile;
    },
    dispatchEvents: queue.storeAndSend,
  };
}

function payloadToParams(payload: object | string | number | null | undefined): object {
  if (typeof payload === 'object') return payload ?? {};
  return payload === undefined || payload === '' ? {} : { label: String(payload) };
}

/** Removes nulls and converts objects to strings, because Google Analytics drops events that contain them. */
const sanitizeEventParams = (params: object) =>
  Object.fromEntries(
    Object.entries(params).flatMap(([name, value]) => {
      if (value === null) return [];
      const param = typeof value === 'object' ? JSON.stringify(value) : value;
      return [
        [name, typeof param === 'string' ? [...param].slice(0, MAX_STRING_LENGTH).join('') : param],
      ];
    }),
  );

/** Creates a request with the first hits of one account. Hits of different accounts can't share a request. */
function createRequest(hits: Batch<Hit>) {
  const { accountId, bucketId, deviceId } = hits[0].profile;
  const end = hits.findIndex(
    ({ profile }) => profile.accountId !== accountId || profile.bucketId !== bucketId,
  );
  const events = end < 0 ? hits : hits.slice(0, end);
  const earliest = Date.now() - MAX_AGE;
  return {
    url: buildConfig.FIREBASE_ANALYTICS_URL,
    params: { firebase_app_id: appId, api_secret: secret || null },
    json: {
      // Google Analytics requires 32 digits, but Android's device IDs have 16, so add zeros.
      app_instance_id: deviceId.replaceAll('-', '').padStart(32, '0'),
      user_id: deviceId,
      user_properties: { accountId: { value: accountId || '0' }, bucketId: { value: bucketId } },
      events: events.map(({ at, name, params }) => ({
        name,
        params: sanitizeEventParams(params),
        timestamp_micros: Math.max(at, earliest) * 1000,
      })),
    },
    count: events.length,
  };
}
