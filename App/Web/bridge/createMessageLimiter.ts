import type { PageMessage } from '@/Platform/WebPage/webPage';

const MINUTE = 60_000;
/** Limit per minute for all untrusted pages on a screen. The app can't respond to taps while it parses messages. */
const MAX_CHARACTERS = 100_000;
/** The least number of characters that a message counts as, since short messages also take time to handle. */
const MIN_MESSAGE_COST = 100;

/** Returns a function that reports whether to handle a message. Messages of trusted pages are not limited. */
export function createMessageLimiter(isUntrusted: (message: PageMessage) => boolean) {
  let periodStart = 0;
  let remaining = 0;
  /** Origins that exceeded the limit. Their messages are dropped at once: checking their trust level takes too long. */
  const blockedOrigins = new Set<string>();
  return (message: PageMessage): boolean => {
    const now = Date.now();
    // Use the absolute value: the difference is negative if the clock was set back.
    if (Math.abs(now - periodStart) >= MINUTE) {
      periodStart = now;
      remaining = MAX_CHARACTERS;
      blockedOrigins.clear();
    }
    const { data, origin } = message;
    if (blockedOrigins.has(origin)) return false;
    if (!isUntrusted(message)) return true;
    remaining -= Math.max(data.length, MIN_MESSAGE_COST);
    if (remaining < 0) blockedOrigins.add(origin);
    return remaining >= 0;
  };
}
