import { onAppStateChange } from '@/Platform/appState';

/** So long without an event, and the next one begins a new visit. */
const VISIT_TIMEOUT = 30 * 60 * 1000;

/** Tells of each event to which visit it belongs, and how long the app has been in front since the one before. */
export function createVisit() {
  let id = 0;
  let lastEventAt = 0;
  let inFront = 0;
  let countedTo = Date.now();
  let isInFront = true;

  function count() {
    const now = Date.now();
    if (isInFront) inFront += now - countedTo;
    countedTo = now;
    return now;
  }
  onAppStateChange((state) => {
    count();
    isInFront = state === 'active';
  });

  return () => {
    const now = count();
    if (now - lastEventAt > VISIT_TIMEOUT) id = Math.floor(now / 1000);
    lastEventAt = now;
    const engagement = Math.max(1, inFront);
    inFront = 0;
    return { session_id: id, engagement_time_msec: engagement };
  };
}
