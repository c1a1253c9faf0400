import { buildConfig } from '@/Backend/buildConfig';
import { queryString } from '@/Backend/http';
import { getBundleId, getDeviceId } from '@/Platform/device';
import { os } from '@/Platform/os';
import { randomUUID } from '@/Platform/uuid';
import { createSendingQueue } from './sendingQueue';
import type { AnalyticsService } from './Tracker';

/** So long without an event, and the next one begins a new session. */
const PIWIK_SESSION_TIMEOUT = 30 * 60 * 1000;

/** The time of an older hit is taken only from those who hold a key to the server. */
const LATEST_TIME = 24 * 60 * 60 * 1000;

type Hit = { at: number; fields: Readonly<Record<string, string>> };

/** Reports to the publisher's Piwik server over its HTTP interface. */
export function createPiwikTracker(): AnalyticsService {
  const queue = createSendingQueue<Hit>({ key: 'piwikHits', pack });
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
      add({ url: appAddress + encodeURIComponent(name), action_name: name });
      return undefined;
    },
    trackEvent(category, action, { piwik } = {}) {
      continueSession();
      const data =
        typeof piwik === 'object' && piwik !== null
          ? { ...piwik, app_session_id: sessionId, app_session_seq: String(eventSequence) }
          : (piwik ?? '');
      const name = safeguardPayload(JSON.stringify(data));
      add({ url: appAddress, e_c: category, e_a: action, e_n: name });
      eventSequence++;
      return undefined;
    },
    dispatchEvents: queue.sendNow,
  };
}

/** Piwik wants pages with an address; the app's are the names of its screens. */
const appAddress = `https://${getBundleId()}/`;

/** The reports of iPhones have always been written so. */
const safeguardPayload = (text: string) =>
  os === 'ios' ? text.replaceAll('&', '%26').replaceAll('=', '%3D') : text;

function pack(hits: readonly Hit[]) {
  const idsite = os === 'ios' ? buildConfig.PIWIK_SITE_ID_IOS : buildConfig.PIWIK_SITE_ID_ANDROID;
  const timeOf = (at: number) =>
    Date.now() - at < LATEST_TIME ? Math.floor(at / 1000) : undefined;
  const requests = hits.map(({ at, fields }) =>
    queryString({ idsite, rec: 1, apiv: 1, uid: getDeviceId(), cdt: timeOf(at), ...fields }),
  );
  return { url: buildConfig.PIWIK_TRACKING_URL, json: { requests }, count: hits.length };
}
