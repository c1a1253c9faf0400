import { buildConfig } from '@/Backend/buildConfig';
import { queryString, send } from '@/Backend/http';
import { getBundleId, getDeviceId } from '@/Platform/device';
import { os } from '@/Platform/os';
import { randomUUID } from '@/Platform/uuid';
import { createSendingQueue } from './sendingQueue';
import type { AnalyticsService } from './Tracker';

/** So long without an event, and the next one begins a new session. */
const PIWIK_SESSION_TIMEOUT = 30 * 60 * 1000;

/** The server takes the time of older hits only from those who hold a key. */
const LATEST_TIME = 24 * 60 * 60 * 1000;

type Hit = { at: number; fields: Readonly<Record<string, string>> };

/** Reports to the publisher's Piwik server over its HTTP interface. */
export function createPiwikTracker(): AnalyticsService {
  const siteId = os === 'ios' ? buildConfig.PIWIK_SITE_ID_IOS : buildConfig.PIWIK_SITE_ID_ANDROID;
  const queue = createSendingQueue<Hit>({ key: 'piwikHits', send: post });

  let sessionId = randomUUID();
  let eventSequence = 1;
  let lastEventAt = Date.now();

  const add = (fields: Record<string, string>) =>
    queue.add({
      at: Date.now(),
      fields: { idsite: siteId, rec: '1', apiv: '1', uid: getDeviceId(), ...fields },
    });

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
      add({ url: addressOf(name), action_name: name });
      return undefined;
    },
    trackEvent(category, action, { piwik } = {}) {
      continueSession();
      const data =
        typeof piwik === 'object' && piwik !== null
          ? { ...piwik, app_session_id: sessionId, app_session_seq: String(eventSequence) }
          : (piwik ?? '');
      add({
        url: addressOf(category),
        e_c: category,
        e_a: action,
        e_n: safeguard(JSON.stringify(data)),
      });
      eventSequence++;
      return undefined;
    },
    dispatchEvents: queue.sendNow,
  };
}

const addressOf = (name: string) => `http://${getBundleId()}/${encodeURIComponent(name)}`;

/** The reports of iPhones have always been written so. */
const safeguard = (text: string) =>
  os === 'ios' ? text.replaceAll('&', '%26').replaceAll('=', '%3D') : text;

async function post(hits: readonly Hit[]): Promise<number> {
  const now = Date.now();
  const requests = hits.map(({ at, fields }) =>
    queryString(now - at < LATEST_TIME ? { ...fields, cdt: Math.floor(at / 1000) } : fields),
  );
  const { ok } = await send({
    method: 'POST',
    url: buildConfig.PIWIK_TRACKING_URL,
    headers: {},
    json: { requests },
  });
  return ok ? hits.length : 0;
}
