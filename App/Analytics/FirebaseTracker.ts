import { buildConfig } from '@/Backend/buildConfig';
import { os } from '@/Platform/os';
import { APP_GTM_EVENT } from './GTMConstants';
import { type Batch, createSendingQueue } from './sendingQueue';
import type { AccountProfile, AnalyticsService } from './Tracker';
import { joinObjectValues } from './toGaPiwikData';
import { createVisit } from './visit';

type Hit = { at: number; profile: AccountProfile; name: string; params: object };

const [appId, secret] =
  os === 'ios'
    ? [buildConfig.FIREBASE_APP_ID_IOS, buildConfig.FIREBASE_ANALYTICS_SECRET_IOS]
    : [buildConfig.FIREBASE_APP_ID_ANDROID, buildConfig.FIREBASE_ANALYTICS_SECRET_ANDROID];

const NAME_LENGTH = 24;
const TEXT_LENGTH = 100;
/** Events can be told of for 72 hours. One of them is for the way. */
const LATEST_TIME = 71 * 60 * 60 * 1000;

/** Reports to Firebase Analytics over its measurement protocol. */
export function createFirebaseTracker(initialProfile: AccountProfile): AnalyticsService {
  const queue = createSendingQueue<Hit>({ key: 'firebaseHits', pack });
  const visit = createVisit();
  let profile = initialProfile;
  const add = (name: string, params: object) =>
    queue.add({ at: Date.now(), profile, name, params: { ...params, ...visit() } });

  return {
    trackScreenView(name) {
      add('screen_view', { screen_name: name });
      return `Firebase screen: ${name}`;
    },
    trackEvent(category, action, { piwik } = {}) {
      const key = action === APP_GTM_EVENT.GTM_EVENT ? 'EventAction' : 'e_c';
      add(action.slice(0, NAME_LENGTH), { ...paramsOf(piwik), [key]: category });
      return `Firebase event -- \nc: ${category} a: ${action}\nl: ${joinObjectValues(piwik)}`;
    },
    setProfile(changed) {
      profile = changed;
    },
    dispatchEvents: queue.sendNow,
  };
}

function paramsOf(data: object | string | number | null | undefined): object {
  if (typeof data === 'object') return data ?? {};
  return data === undefined || data === '' ? {} : { label: String(data) };
}

/** Google says "taken", and throws away each event with a null, a list or an object in it. */
const readable = (params: object) =>
  Object.fromEntries(
    Object.entries(params).flatMap(([name, value]) => {
      if (value === null) return [];
      const told = typeof value === 'object' ? JSON.stringify(value) : value;
      return [[name, typeof told === 'string' ? [...told].slice(0, TEXT_LENGTH).join('') : told]];
    }),
  );

/** One request speaks for one reader, so a change of account begins the next. */
function pack(hits: Batch<Hit>) {
  const { accountId, bucketId, deviceId } = hits[0].profile;
  const end = hits.findIndex(
    ({ profile }) => profile.accountId !== accountId || profile.bucketId !== bucketId,
  );
  const events = end < 0 ? hits : hits.slice(0, end);
  const earliest = Date.now() - LATEST_TIME;
  return {
    url: buildConfig.FIREBASE_ANALYTICS_URL,
    params: { firebase_app_id: appId, api_secret: secret || null },
    json: {
      // Of 32 digits, or nothing is kept. Android's ids have 16.
      app_instance_id: deviceId.replaceAll('-', '').padStart(32, '0'),
      user_id: deviceId,
      user_properties: { accountId: { value: accountId || '0' }, bucketId: { value: bucketId } },
      events: events.map(({ at, name, params }) => ({
        name,
        params: readable(params),
        timestamp_micros: Math.max(at, earliest) * 1000,
      })),
    },
    count: events.length,
  };
}
