import { AppConstants } from '@/Backend/AppConstants';
import { redactSecrets } from '@/Links';
import { getDeviceId } from '@/Platform/device';
import { logError } from '@/Platform/log';
import { createFirebaseTracker } from './FirebaseTracker';
import { APP_GTM_EVENT } from './GTMConstants';
import { createPiwikTracker } from './PiwikTracker';
import { LONGEST_HIT } from './sendingQueue';
import type { TrackingPayload } from './toGaPiwikData';
import { trackingOperations } from './trackingOperations';
import { EVT_CATEGORY } from './trackingTables';
import { reportOfVideoEvent, type VideoEvent } from './videoEvents';

export type AccountProfile = {
  /** Null when nobody is signed in, "-1" as long as the app doesn't know. */
  accountId: string | null;
  bucketId: string;
  deviceId: string;
};

/** What is told of the reader's doings. An answer is a short text for the debug log. */
export type AnalyticsService = {
  trackScreenView(name: string): string | undefined;
  trackEvent(category: string, action: string, payload?: TrackingPayload): string | undefined;
  setProfile?(profile: AccountProfile): void;
  /** Sends at once what waits. */
  dispatchEvents(): void;
};

type TrackerChoice = { Piwik: boolean; GA: boolean };
type Services = Record<keyof TrackerChoice, AnalyticsService>;

const BOTH: TrackerChoice = { Piwik: true, GA: true };

const startServices = (profile: AccountProfile): Services => ({
  Piwik: createPiwikTracker(),
  GA: createFirebaseTracker(profile),
});

export function createTracker(start = startServices) {
  let services: Services | undefined;
  let profile: AccountProfile = {
    accountId: '-1',
    bucketId: AppConstants.DEFAULT_BUCKET_ID,
    deviceId: '',
  };
  let handleDebugMessages: ((messages: readonly string[]) => void) | null = null;
  const early: (() => void)[] = [];

  /** A service that fails never silences the next. */
  function tell(choice: TrackerChoice, report: (service: AnalyticsService) => string | undefined) {
    if (!services) {
      early.push(() => tell(choice, report));
      return;
    }
    const messages: string[] = [];
    for (const name of ['Piwik', 'GA'] as const) {
      if (!choice[name]) continue;
      try {
        const message = report(services[name]);
        if (message) messages.push(message);
      } catch (error) {
        logError(`reporting to ${name}`, error);
      }
    }
    if (messages.length) handleDebugMessages?.(messages);
  }

  const tracker = {
    /** Starts the services, once in a run. What was tracked before goes out now. */
    init(bucketId: string = AppConstants.DEFAULT_BUCKET_ID): boolean {
      if (services) return false;
      profile = { ...profile, bucketId, deviceId: getDeviceId() };
      services = start(profile);
      for (const report of early.splice(0)) report();
      return true;
    },

    trackScreenView(name: string, choice = BOTH) {
      const told = redactSecrets(name);
      if (told) tell(choice, (service) => service.trackScreenView(told));
    },

    trackEvent(category: string, action: string, payload?: TrackingPayload, choice = BOTH) {
      if (!category || !action) return;
      const isForTagManager = action === APP_GTM_EVENT.GTM_EVENT;
      const told = [
        redactSecrets(category),
        redactSecrets(action),
        payload && withoutSecretsIn(payload),
      ] as const;
      tell(isForTagManager ? { ...choice, Piwik: false } : choice, (service) =>
        service.trackEvent(...told),
      );
    },

    /** Tracks what has a name of its own, an `EVT_TRACK_NAME`. */
    fire(name: string, ...values: readonly unknown[]) {
      const report = trackingOperations[name]?.(...values);
      if (!report) return;
      if ('screenName' in report) tracker.trackScreenView(report.screenName);
      else tracker.trackEvent(report.category, report.action, report.payload);
    },

    /** Every video player tells it all its events. */
    trackVideoEvent(event: VideoEvent) {
      const report = reportOfVideoEvent(event);
      if (report) tracker.trackEvent(EVT_CATEGORY.PLAYER, report.action, { piwik: report.piwik });
    },

    setProfile({ accountId }: { accountId: string | number | null }) {
      profile = { ...profile, accountId: accountId ? String(accountId) : null };
      if (services) tell(BOTH, (service) => void service.setProfile?.(profile));
    },

    dispatchEvents() {
      if (services) tell(BOTH, (service) => void service.dispatchEvents());
    },

    /** Is told what went to Firebase, for as long as it is set. */
    setAddDebugMessageHandler(handler: typeof handleDebugMessages) {
      handleDebugMessages = handler;
    },
  };
  return tracker;
}

/** Reports are sent as JSON anyway. One that is too long is not sent, so no time goes into the rest of it. */
function withoutSecretsIn({ piwik }: TrackingPayload): TrackingPayload {
  let room = LONGEST_HIT;
  return JSON.parse(JSON.stringify({ piwik }), (_, value) => {
    if (typeof value !== 'string') return value;
    const told = room < 0 ? '' : redactSecrets(value);
    room -= told.length;
    return told;
  });
}

/** The one analytics object of the app: every screen view and every action goes through it. */
export const Tracker = createTracker();
