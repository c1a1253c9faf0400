/*
 * Combines the user's own reactions with the server's counts into two tables keyed by reaction id,
 * and picks the token for the reactions API by app id. `useReactions` calls the counting part with
 * entries from the store and hands both tables to the buttons.
 */
import { buildConfig } from '@/Backend/buildConfig';
import { tokenSelector } from '@/Backend/ServiceTokenSelectors';
import type { StoreState } from '@/Store/state';
import type { ReactionConfig, ReactionUpdate } from './ReactionRedux';

const {
  SOCIAL_REACTION_CONFIG_APP_ID_PGC: articles,
  SOCIAL_REACTION_CONFIG_APP_ID_UGC: userPosts,
} = buildConfig;

type Counts = Readonly<Record<string, number>>;

/** Returns the user's count and the total count of each reaction. The total is the highest known count. */
export function getMyAndTotalCounts(
  { allowedReactions }: Pick<ReactionConfig, 'allowedReactions'>,
  myReactions: readonly ReactionUpdate[] = [],
  serverCounts: Counts = {},
) {
  const counts = allowedReactions.map(({ reactionId }) => {
    const entry = myReactions.find((one) => one.reactionId === reactionId);
    const { count = 0, totalCount = 0 } = entry ?? {};
    // With a server count of 10, a stored total of 11 and an own count of 1, the total is 11, so
    // an older server count does not hide the user's new reaction.
    return { reactionId, count, total: Math.max(serverCounts[reactionId] ?? 0, totalCount, count) };
  });
  return {
    myCounts: Object.fromEntries(counts.map(({ reactionId, count }) => [reactionId, count])),
    totalCounts: Object.fromEntries(counts.map(({ reactionId, total }) => [reactionId, total])),
  };
}

/** Returns the token for the reactions API. */
export function reactionJwtSelector(state: StoreState, appId: string) {
  const names = { [articles]: 'pgcReaction', [userPosts]: 'ugcReaction' };
  return tokenSelector(names[appId] ?? '')(state);
}
