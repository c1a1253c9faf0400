import type { PageMessage } from '@/Platform/WebPage/webPage';

const MINUTE = 60_000;
/** Maximum number of characters per minute from untrusted pages. Parsing more messages would block the app. */
const MAX_CHARACTERS = 100_000;
/** A shorter message counts as this many characters towards `MAX_CHARACTERS`, as each message takes time to handle. */
const MIN_MESSAGE_COST = 100;

/** Creates a function that returns whether a message is within the limit for untrusted pages. */
export function createMessageLimiter(isUntrusted: (message: PageMessage) => boolean) {
  let periodStart = 0;
  let remaining = 0;
  /** Origins whose messages exceeded `MAX_CHARACTERS`. Their next messages are dropped before the slow trust check. */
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
