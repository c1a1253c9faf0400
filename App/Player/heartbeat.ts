import { Tracker } from '@/Analytics/Tracker';
import { toGaPiwikData } from '@/Analytics/toGaPiwikData';
import { EVT_ACTION, EVT_CATEGORY } from '@/Analytics/trackingTables';
import type { VideoEvent } from '@/Analytics/videoEvents';
import { getAppVersion } from '@/Platform/device';

/** In milliseconds. */
const INTERVAL = 10_000;
/** With every sixth beat all that waits is sent. */
const BEATS_TO_A_DISPATCH = 6;

/** Whether the film plays after an event; the others change nothing. */
const playsAfter: Partial<Record<string, boolean>> = {
  Play: true,
  Pause: false,
  Stop: false,
  VideoEnd: false,
  StartVideoAd: false,
};

/**
 * Reports every ten seconds that a live stream is watched. It counts by the film's own time: Android stops the
 * app's timers while a film has the whole screen.
 */
export function createHeartbeat(videoID: string) {
  /** When the next beat is. */
  let due = Infinity;
  let sessionID = '';
  let isLive = false;
  let beats = 0;

  function beat() {
    beats++;
    const { ga } = toGaPiwikData({ sessionID, videoID });
    const piwik = { sessionID, videoID, ts: Date.now(), appVer: getAppVersion() };
    Tracker.trackEvent(EVT_CATEGORY.PLAYER, EVT_ACTION.PLAYING_LIVE, { ga, piwik });
    if (beats % BEATS_TO_A_DISPATCH === 0) Tracker.dispatchEvents();
  }
  return {
    follow({ eventType, ...event }: VideoEvent) {
      sessionID ||= event.sessionID;
      if (eventType === 'StartPlay') isLive = event.live === true;
      const isPlaying = playsAfter[eventType];
      if (isPlaying !== undefined) due = isPlaying ? Date.now() + INTERVAL : Infinity;
      if (eventType !== 'Time' || Date.now() < due) return;
      while (due <= Date.now()) due += INTERVAL;
      if (isLive) beat();
    },
  };
}
