import type { StreamFeed } from 'getstream';
import { memberIdSelector } from '@/Account';
import { buildConfig } from '@/Backend/buildConfig';
import { tokenSelector } from '@/Backend/ServiceTokenSelectors';
import { logError } from '@/Platform/log';
import { createRetryScheduler } from '@/Platform/Network/autoRetry';
import type { StoreState } from '@/Store/state';
import { fayeResponseGuard } from './fayeResponseGuard';

/**
 * A member's feed on the activity server:
 *
 *   const unsubscribe = subscribeToFeed(feed, ([activity]) => …);
 */
export type Feed = Readonly<{ feed: string; accountId: string; token: string }>;

/** Creates a selector for a feed of the member. The selector returns undefined until the feed's token has loaded. */
export const getMemberFeed =
  (feed: string, feedToken = tokenSelector('notificationCenter', feed)) =>
  (state: StoreState): Feed | undefined => {
    const accountId = memberIdSelector(state);
    const token = feedToken(state);
    return accountId && token ? { feed, accountId, token } : undefined;
  };

/** Fetches the newest groups of activities. Returns the unparsed response. */
export const fetchFeed = (feed: Feed, limit: number): Promise<unknown> =>
  sendFeedRequest(feed, (streamFeed) => streamFeed.get({ limit, offset: 0, enrich: false }));

export async function markActivityGroup(
  feed: Feed,
  mark: 'read' | 'seen',
  groupId: string,
): Promise<void> {
  await sendFeedRequest(feed, (streamFeed) =>
    streamFeed.get({ [`mark_${mark}`]: [groupId], enrich: false }),
  );
}

/** Adds the new activities of another account's feed to this feed. The two feeds have the same name. */
export const followFeed = (followerFeed: Feed, followedAccountId: string) =>
  sendWithAutoRetry(`following ${followerFeed.feed}`, () =>
    sendFeedRequest(followerFeed, (streamFeed) =>
      streamFeed.follow(followerFeed.feed, followedAccountId, { limit: 0 }),
    ),
  );

/** Subscribes to new activities and returns the unsubscribe function. A feed can only have one subscription. */
export function subscribeToFeed(
  feed: Feed,
  onActivities: (activities: readonly unknown[]) => void,
): () => void {
  let unsubscribe = () => {};
  let isStopped = false;
  const cancelRequest = sendWithAutoRetry(`subscribing to ${feed.feed}`, () =>
    sendFeedRequest(feed, async (streamFeed) => {
      if (isStopped) return;
      unsubscribe = () => streamFeed.unsubscribe();
      await streamFeed.subscribe((message) => {
        // Activities can still arrive after the subscription has ended.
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

/** Thrown if a retry would fail too, for example because the server has rejected the token. */
export class PermanentFeedError extends Error {}

/** Retries the request until it succeeds or is rejected. Returns a function that stops the retries. */
function sendWithAutoRetry(description: string, request: () => Promise<unknown>): () => void {
  const autoRetry = createRetryScheduler();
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
  request: (streamFeed: StreamFeed) => Promise<Response>,
) {
  const streamFeed = await getStreamFeed(feed);
  try {
    return await request(streamFeed);
  } catch (error) {
    // Replace the original error, because callers log errors and its message may contain personal data.
    const { response, code } = Object(error);
    const status = response?.status ?? code;
    throw status ? new PermanentFeedError(`rejected with ${status}`) : new Error('no response');
  }
}

/** Imports the library when it is needed, because it is large and most users never need it. */
async function createFeedClient() {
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

let clientPromise: ReturnType<typeof createFeedClient> | undefined;

async function getStreamFeed({ feed, accountId, token }: Feed): Promise<StreamFeed> {
  clientPromise ??= createFeedClient();
  try {
    return (await clientPromise).feed(feed, accountId, token);
  } catch (error) {
    // Reset the failed promise, so the next request creates a new client.
    clientPromise = undefined;
    throw error;
  }
}
