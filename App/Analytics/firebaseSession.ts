import { onAppStateChange } from '@/Platform/appState';

/** In milliseconds. The first event after a longer pause starts a new session. */
const SESSION_TIMEOUT = 30 * 60 * 1000;

/** Returns a function that creates an event's session parameters. Each call resets the engagement time. */
export function createSessionParamsGetter() {
  let sessionId = 0;
  let lastEventAt = 0;
  /** Milliseconds that the app has been active since the last event. */
  let engagementTime = 0;
  let updatedAt = Date.now();
  let isActive = true;

  function updateEngagementTime() {
    const now = Date.now();
    if (isActive) engagementTime += now - updatedAt;
    updatedAt = now;
    return now;
  }
  onAppStateChange((state) => {
    updateEngagementTime();
    isActive = state === 'active';
  });

  return () => {
    const now = updateEngagementTime();
    if (now - lastEventAt > SESSION_TIMEOUT) sessionId = Math.floor(now / 1000);
    lastEventAt = now;
    const engagement_time_msec = Math.max(1, engagementTime);
    engagementTime = 0;
    return { session_id: sessionId, engagement_time_msec };
  };
}
