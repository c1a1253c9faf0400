import type { StreamFeed } from 'getstream';
import { memberIdSelector } from '@/Account';
import { buildConfig } from '@/Backend/buildConfig';
import { tokenSelector } from '@/Backend/ServiceTokenSelectors';
import { logError } from '@/Platform/log';
import { createAutoRetry } from '@/Platform/Network/autoRetry';
import type { StoreState } from '@/Store/state';
import { listeningGuard } from './listeningGuard';

/**
 * A member's feed at the activity service:
 *
 *   const stop = listenToFeed(feed, ([activity]) => …);
 */
export type Feed = Readonly<{ feed: string; accountId: string; token: string }>;

/**
 * Absent without a member, and as long as the feed has no token. Those that are not of the notification
 * centre say where theirs is.
 */
export const getMemberFeed =
  (feed: string, feedToken = tokenSelector('notificationCenter', feed)) =>
  (state: StoreState): Feed | undefined => {
    const accountId = memberIdSelector(state);
    const token = feedToken(state);
    return accountId && token ? { feed, accountId, token } : undefined;
  };

/** The newest groups of its activities, as the service sends them. */
export const fetchFeed = (feed: Feed, limit: number): Promise<unknown> =>
  ask(feed, (opened) => opened.get({ limit, offset: 0, enrich: false }));

export async function markInFeed(feed: Feed, mark: 'read' | 'seen', group: string): Promise<void> {
  await ask(feed, (opened) => opened.get({ [`mark_${mark}`]: [group], enrich: false }));
}

/** From now on it also gets what is sent into the same feed of that account. */
export const followFeed = (feed: Feed, accountId: string) =>
  untilAnswered(`following in ${feed.feed}`, () =>
    ask(feed, (opened) => opened.follow(feed.feed, accountId, { limit: 0 })),
  );

/** Hears of new activities until the function that it gives is called. A feed has one listener at a time. */
export function subscribeToFeed(
  feed: Feed,
  onActivities: (activities: readonly unknown[]) => void,
): () => void {
  let unsubscribe = () => {};
  let isStopped = false;
  const giveUp = untilAnswered(`listening to ${feed.feed}`, () =>
    ask(feed, async (opened) => {
      if (isStopped) return;
      unsubscribe = () => opened.unsubscribe();
      await opened.subscribe((message) => {
        // What was on its way when it ended is nobody's any more.
        if (!isStopped && Array.isArray(message.new)) onActivities(message.new);
      });
    }),
  );
  return () => {
    isStopped = true;
    giveUp();
    unsubscribe();
  };
}

/** Asked again by itself, the service would say the same. */
export class Refused extends Error {}

/** For what no screen asks for again. The function that it gives ends the asking. */
function untilAnswered(where: string, request: () => Promise<unknown>): () => void {
  const keepAsking = createAutoRetry();
  let isOver = false;
  let rest = () => {};
  const run = () =>
    request().catch((error) => {
      logError(where, error);
      if (isOver || error instanceof Refused) return;
      rest = keepAsking(() => {
        rest();
        run();
      });
    });
  run();
  return () => {
    isOver = true;
    rest();
  };
}

async function ask<Answer>(feed: Feed, request: (opened: StreamFeed) => Promise<Answer>) {
  const opened = await open(feed);
  try {
    return await request(opened);
  } catch (error) {
    // It quotes the answer, which may tell of the member, and whoever catches it writes it into the log.
    const { response, code } = Object(error);
    const status = response?.status ?? code;
    throw status ? new Refused(`refused with ${status}`) : new Error('got no answer');
  }
}

/** Its library is large, and most readers never need it. */
async function connect() {
  const stream = await import('getstream');
  const { GET_STREAM_KEY, GET_STREAM_APP_ID } = buildConfig;
  const connected = stream.connect(GET_STREAM_KEY, null, GET_STREAM_APP_ID, {
    urlOverride: { api: `${buildConfig.GET_STREAM_API_BASE_URL}/` },
    fayeUrl: buildConfig.GET_STREAM_LISTEN_URL,
    browser: true,
  });
  connected.getFayeClient().addExtension(listeningGuard);
  return connected;
}

let client: ReturnType<typeof connect> | undefined;

async function open({ feed, accountId, token }: Feed): Promise<StreamFeed> {
  client ??= connect();
  try {
    return (await client).feed(feed, accountId, token);
  } catch (error) {
    // The next one tries again.
    client = undefined;
    throw error;
  }
}
