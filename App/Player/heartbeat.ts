import { Tracker } from '@/Analytics/Tracker';
import { toGaPiwikData } from '@/Analytics/toGaPiwikData';
import { EVT_ACTION, EVT_CATEGORY } from '@/Analytics/trackingTables';
import type { VideoEvent } from '@/Analytics/videoEvents';
import { getAppVersion } from '@/Platform/device';

/** In milliseconds. */
const INTERVAL = 10_000;
/** Every sixth heartbeat also sends the queued analytics events. */
const HEARTBEATS_PER_DISPATCH = 6;

/** The player events that start or stop the video. Values: whether the video plays after the event. */
const isPlayingAfterEvent: Partial<Record<string, boolean>> = {
  Play: true,
  Pause: false,
  Stop: false,
  VideoEnd: false,
  StartVideoAd: false,
};

/** Sends an event every ten seconds while the user watches a live stream. */
export function createHeartbeatTracker(videoID: string) {
  /** When to send the next heartbeat event. */
  let nextHeartbeat = Infinity;
  let sessionID = '';
  let isLive = false;
  let heartbeats = 0;

  function sendHeartbeat() {
    heartbeats++;
    const { ga } = toGaPiwikData({ sessionID, videoID });
    const piwik = { sessionID, videoID, ts: Date.now(), appVer: getAppVersion() };
    Tracker.trackEvent(EVT_CATEGORY.PLAYER, EVT_ACTION.PLAYING_LIVE, { ga, piwik });
    if (heartbeats % HEARTBEATS_PER_DISPATCH === 0) Tracker.dispatchEvents();
  }
  return {
    handleEvent({ eventType, ...event }: VideoEvent) {
      sessionID ||= event.sessionID;
      if (eventType === 'StartPlay') isLive = event.live === true;
      const isPlaying = isPlayingAfterEvent[eventType];
      if (isPlaying !== undefined) nextHeartbeat = isPlaying ? Date.now() + INTERVAL : Infinity;
      // Use the `Time` events as a clock, because Android stops timers while a video is in full screen.
      if (eventType !== 'Time' || Date.now() < nextHeartbeat) return;
      while (nextHeartbeat <= Date.now()) nextHeartbeat += INTERVAL;
      if (isLive) sendHeartbeat();
    },
  };
}
