import { buildConfig } from '@/Backend/buildConfig';
import { createQueryString } from '@/Backend/http';
import { getBundleId, getDeviceId } from '@/Platform/device';
import { os } from '@/Platform/os';
import { randomUUID } from '@/Platform/uuid';
import { createSendingQueue } from './sendingQueue';
import type { AnalyticsService } from './Tracker';

/** In milliseconds. The first event after a longer pause starts a new session. */
const PIWIK_SESSION_TIMEOUT = 30 * 60 * 1000;

/** In milliseconds. Older hits are sent without their time, because Piwik requires an auth token for old timestamps. */
const MAX_AGE = 24 * 60 * 60 * 1000;

/** `at` is in milliseconds. */
type Hit = { at: number; fields: Readonly<Record<string, string>> };

/** Sends events to Piwik with its HTTP API. */
export function createPiwikTracker(): AnalyticsService {
  const queue = createSendingQueue<Hit>({ key: 'piwikHits', createRequest });
  const add = (fields: Hit['fields']) => queue.add({ at: Date.now(), fields });

  let sessionId = randomUUID();
  let eventSequence = 1;
  let lastEventAt = Date.now();

  function continueSession() {
    const now = Date.now();
    if (now - lastEventAt > PIWIK_SESSION_TIMEOUT) {
      sessionId = randomUUID();
      eventSequence = 1;
    }
    lastEventAt = now;
  }

  return {
    trackScreenView(name) {
      add({ url: appUrl + encodeURIComponent(name), action_name: name });
      return undefined;
    },
    trackEvent(category, action, { piwik } = {}) {
      continueSession();
      const data =
        typeof piwik === 'object' && piwik !== null
          ? { ...piwik, app_session_id: sessionId, app_session_seq: String(eventSequence) }
          : (piwik ?? '');
      const name = safeguardPayload(JSON.stringify(data));
      add({ url: appUrl, e_c: category, e_a: action, e_n: name });
      eventSequence++;
      return undefined;
    },
    dispatchEvents: queue.storeAndSend,
  };
}

/** Piwik requires a page URL for each hit, so the app sends this URL with the screen name as its path. */
const appUrl = `https://${getBundleId()}/`;

/** Encodes "&" and "=" on iOS. The existing analytics reports expect the encoded characters. */
const safeguardPayload = (unencodedText: string) =>
  os === 'ios' ? unencodedText.replaceAll('&', '%26').replaceAll('=', '%3D') : unencodedText;

function createRequest(hits: readonly Hit[]) {
  const idsite = os === 'ios' ? buildConfig.PIWIK_SITE_ID_IOS : buildConfig.PIWIK_SITE_ID_ANDROID;
  const getTimestamp = (at: number) =>
    Date.now() - at < MAX_AGE ? Math.floor(at / 1000) : undefined;
  const requests = hits.map(({ at, fields }) =>
    createQueryString({
      idsite,
      rec: 1,
      apiv: 1,
      uid: getDeviceId(),
      cdt: getTimestamp(at),
      ...fields,
    }),
  );
  return { url: buildConfig.PIWIK_TRACKING_URL, json: { requests }, count: hits.length };
}
