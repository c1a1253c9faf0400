import type { PageMessage } from '@/Platform/WebPage/webPage';

const MINUTE = 60_000;
/** In letters, for all strangers on a screen. While the app reads them, it answers no tap. */
const BUDGET = 100_000;
/** An empty message takes as long as one of so many letters. */
const LEAST = 100;

/** Says whether the app listens to a message: to strangers only until their budget is spent. */
export function limitStrangers(isStranger: (message: PageMessage) => boolean) {
  let since = 0;
  let left = 0;
  /** Whose messages came when it was spent: nobody looks up for each of them whose it is. */
  const silenced = new Set<string>();
  return (message: PageMessage): boolean => {
    const now = Date.now();
    // A clock can be set back, too.
    if (Math.abs(now - since) >= MINUTE) {
      since = now;
      left = BUDGET;
      silenced.clear();
    }
    const { data, origin } = message;
    if (silenced.has(origin)) return false;
    if (!isStranger(message)) return true;
    left -= Math.max(data.length, LEAST);
    if (left < 0) silenced.add(origin);
    return left >= 0;
  };
}
