import { buildConfig } from '@/Backend/buildConfig';
import { os } from '@/Platform/os';
import { APP_GTM_EVENT } from './GTMConstants';
import { type Batch, createSendingQueue } from './sendingQueue';
import type { AccountProfile, AnalyticsService } from './Tracker';
import { joinObjectValues } from './toGaPiwikData';
import { createVisit } from './visit';

type Hit = { at: number; profile: AccountProfile; name: string; params: object };

const appId = os === 'ios' ? buildConfig.FIREBASE_APP_ID_IOS : buildConfig.FIREBASE_APP_ID_ANDROID;

const NAME_LENGTH = 24;
const LABEL_LENGTH = 100;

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
  return data === undefined || data === '' ? {} : { label: String(data).slice(0, LABEL_LENGTH) };
}

/** One request speaks for one reader, so a change of account begins the next. */
function pack(hits: Batch<Hit>) {
  const { accountId, bucketId, deviceId } = hits[0].profile;
  const end = hits.findIndex(
    ({ profile }) => profile.accountId !== accountId || profile.bucketId !== bucketId,
  );
  const events = end < 0 ? hits : hits.slice(0, end);
  return {
    url: buildConfig.FIREBASE_ANALYTICS_URL,
    params: { firebase_app_id: appId, api_secret: buildConfig.FIREBASE_ANALYTICS_SECRET || null },
    json: {
      app_instance_id: deviceId.replaceAll('-', ''),
      user_id: deviceId,
      user_properties: { accountId: { value: accountId || '0' }, bucketId: { value: bucketId } },
      events: events.map(({ at, name, params }) => ({ name, params, timestamp_micros: at * 1000 })),
    },
    count: events.length,
  };
}
