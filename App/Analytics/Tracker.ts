import { AppConstants } from '@/Backend/AppConstants';
import { redactSecrets } from '@/Links';
import { getDeviceId } from '@/Platform/device';
import { logError } from '@/Platform/log';
import { createFirebaseTracker } from './FirebaseTracker';
import { APP_GTM_EVENT } from './GTMConstants';
import { createPiwikTracker } from './PiwikTracker';
import { MAX_HIT_LENGTH } from './sendingQueue';
import type { TrackingPayload } from './toGaPiwikData';
import { trackingOperations } from './trackingOperations';
import { EVT_CATEGORY } from './trackingTables';
import { getVideoEventReport, type VideoEvent } from './videoEvents';

export type AccountProfile = {
  /** Null for a guest, "-1" until the app has loaded the account. */
  accountId: string | null;
  bucketId: string;
  deviceId: string;
};

/** An analytics service. `trackScreenView` and `trackEvent` can return a message for the debug overlay. */
export type AnalyticsService = {
  trackScreenView(name: string): string | undefined;
  trackEvent(category: string, action: string, payload?: TrackingPayload): string | undefined;
  setProfile?(profile: AccountProfile): void;
  /** Sends queued events now. */
  dispatchEvents(): void;
};

type SelectedServices = { Piwik: boolean; GA: boolean };
type Services = Record<keyof SelectedServices, AnalyticsService>;

const ALL_SERVICES: SelectedServices = { Piwik: true, GA: true };

const createAnalyticsServices = (profile: AccountProfile): Services => ({
  Piwik: createPiwikTracker(),
  GA: createFirebaseTracker(profile),
});

export function createTracker(servicesFactory = createAnalyticsServices) {
  let services: Services | undefined;
  let profile: AccountProfile = {
    accountId: '-1',
    bucketId: AppConstants.DEFAULT_BUCKET_ID,
    deviceId: '',
  };
  let onDebugMessages: ((messages: readonly string[]) => void) | null = null;
  const pendingReports: (() => void)[] = [];

  /** Calls `report` for each selected service, even if one of them throws. Before `init`, the calls are queued. */
  function callServices(
    selected: SelectedServices,
    report: (service: AnalyticsService) => string | undefined,
  ) {
    if (!services) {
      pendingReports.push(() => callServices(selected, report));
      return;
    }
    const messages: string[] = [];
    for (const name of ['Piwik', 'GA'] as const) {
      if (!selected[name]) continue;
      try {
        const message = report(services[name]);
        if (message) messages.push(message);
      } catch (error) {
        logError(`tracking with ${name}`, error);
      }
    }
    if (messages.length) onDebugMessages?.(messages);
  }

  const tracker = {
    /** Starts the services and sends the events tracked so far. Returns false if the services were already started. */
    init(bucketId: string = AppConstants.DEFAULT_BUCKET_ID): boolean {
      if (services) return false;
      profile = { ...profile, bucketId, deviceId: getDeviceId() };
      services = servicesFactory(profile);
      for (const report of pendingReports.splice(0)) report();
      return true;
    },

    trackScreenView(name: string, selected = ALL_SERVICES) {
      const redactedName = redactSecrets(name);
      if (redactedName) callServices(selected, (service) => service.trackScreenView(redactedName));
    },

    trackEvent(
      category: string,
      action: string,
      payload?: TrackingPayload,
      selected = ALL_SERVICES,
    ) {
      if (!category || !action) return;
      const isForTagManager = action === APP_GTM_EVENT.GTM_EVENT;
      const redactedEvent = [
        redactSecrets(category),
        redactSecrets(action),
        payload && redactPayload(payload),
      ] as const;
      callServices(isForTagManager ? { ...selected, Piwik: false } : selected, (service) =>
        service.trackEvent(...redactedEvent),
      );
    },

    /** Tracks the event or screen view with this `EVT_TRACK_NAME`. `trackingOperations` defines its `values`. */
    fire(name: string, ...values: readonly unknown[]) {
      const report = trackingOperations[name]?.(...values);
      if (!report) return;
      if ('screenName' in report) tracker.trackScreenView(report.screenName);
      else tracker.trackEvent(report.category, report.action, report.payload);
    },

    /** Tracks an event of a video player. Ignores events that `videoEvents.ts` doesn't list. */
    trackVideoEvent(event: VideoEvent) {
      const report = getVideoEventReport(event);
      if (report) tracker.trackEvent(EVT_CATEGORY.PLAYER, report.action, { piwik: report.piwik });
    },

    setProfile({ accountId }: { accountId: string | number | null }) {
      profile = { ...profile, accountId: accountId ? String(accountId) : null };
      if (services) callServices(ALL_SERVICES, (service) => void service.setProfile?.(profile));
    },

    dispatchEvents() {
      if (services) callServices(ALL_SERVICES, (service) => void service.dispatchEvents());
    },

    /** Sets or removes (null) the function that shows messages of the analytics services in the debug overlay. */
    setAddDebugMessageHandler(handler: typeof onDebugMessages) {
      onDebugMessages = handler;
    },
  };
  return tracker;
}

/** Redacts the texts in a payload. Stops at the maximum length of a hit, because longer hits are dropped anyway. */
function redactPayload({ piwik }: TrackingPayload): TrackingPayload {
  let remainingLength = MAX_HIT_LENGTH;
  return JSON.parse(JSON.stringify({ piwik }), (_, value) => {
    if (typeof value !== 'string') return value;
    const redacted = remainingLength < 0 ? '' : redactSecrets(value);
    remainingLength -= redacted.length;
    return redacted;
  });
}

/** Tracks all screen views and events of the app. */
export const Tracker = createTracker();
