import type { StreamFeed } from 'getstream';
import { memberIdSelector } from '@/Account';
import { buildConfig } from '@/Backend/buildConfig';
import { tokenSelector } from '@/Backend/ServiceTokenSelectors';
import { logError } from '@/Platform/log';
import { createAutoRetry } from '@/Platform/Network/autoRetry';
import type { StoreState } from '@/Store/state';
import { fayeResponseGuard } from './fayeResponseGuard';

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
  sendFeedRequest(feed, (opened) => opened.get({ limit, offset: 0, enrich: false }));

export async function markInFeed(
  feed: Feed,
  mark: 'read' | 'seen',
  groupId: string,
): Promise<void> {
  await sendFeedRequest(feed, (opened) =>
    opened.get({ [`mark_${mark}`]: [groupId], enrich: false }),
  );
}

/** From now on it also gets what is sent into the same feed of that account. */
export const followFeed = (feed: Feed, accountId: string) =>
  runWithAutoRetry(`following in ${feed.feed}`, () =>
    sendFeedRequest(feed, (opened) => opened.follow(feed.feed, accountId, { limit: 0 })),
  );

/** Hears of new activities until the function that it gives is called. A feed has one listener at a time. */
export function subscribeToFeed(
  feed: Feed,
  onActivities: (activities: readonly unknown[]) => void,
): () => void {
  let unsubscribe = () => {};
  let isStopped = false;
  const cancelRequest = runWithAutoRetry(`listening to ${feed.feed}`, () =>
    sendFeedRequest(feed, async (opened) => {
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
    cancelRequest();
    unsubscribe();
  };
}

/** Asked again by itself, the service would say the same. */
export class PermanentFeedError extends Error {}

/** For what no screen asks for again. The function that it gives ends the asking. */
function runWithAutoRetry(description: string, request: () => Promise<unknown>): () => void {
  const autoRetry = createAutoRetry();
  let isCancelled = false;
  let cancelRetry = () => {};
  const attempt = () =>
    request().catch((error) => {
      logError(description, error);
      if (isCancelled || error instanceof PermanentFeedError) return;
      cancelRetry = autoRetry(() => {
        cancelRetry();
        attempt();
      });
    });
  attempt();
  return () => {
    isCancelled = true;
    cancelRetry();
  };
}

async function sendFeedRequest<Response>(
  feed: Feed,
  request: (opened: StreamFeed) => Promise<Response>,
) {
  const opened = await getStreamFeed(feed);
  try {
    return await request(opened);
  } catch (error) {
    // It quotes the answer, which may tell of the member, and whoever catches it writes it into the log.
    const { response, code } = Object(error);
    const status = response?.status ?? code;
    throw status ? new PermanentFeedError(`refused with ${status}`) : new Error('got no answer');
  }
}

/** Its library is large, and most readers never need it. */
async function createClient() {
  const stream = await import('getstream');
  const { GET_STREAM_KEY, GET_STREAM_APP_ID } = buildConfig;
  const newClient = stream.connect(GET_STREAM_KEY, null, GET_STREAM_APP_ID, {
    urlOverride: { api: `${buildConfig.GET_STREAM_API_BASE_URL}/` },
    fayeUrl: buildConfig.GET_STREAM_LISTEN_URL,
    browser: true,
  });
  newClient.getFayeClient().addExtension(fayeResponseGuard);
  return newClient;
}

let clientPromise: ReturnType<typeof createClient> | undefined;

async function getStreamFeed({ feed, accountId, token }: Feed): Promise<StreamFeed> {
  clientPromise ??= createClient();
  try {
    return (await clientPromise).feed(feed, accountId, token);
  } catch (error) {
    // The next one tries again.
    clientPromise = undefined;
    throw error;
  }
}
