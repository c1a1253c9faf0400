import { useEffect, useEffectEvent, useMemo, useState } from 'react';
import { useDispatch, useSelector } from '@/Store/hooks';
import { ReactionActions, type ReactionConfig } from './ReactionRedux';
import { canRevoke, isLike } from './ReactionRules';
import { getMyAndTotalCounts } from './ReactionSelectors';

/** The props that all reaction components share. */
export type ReactionProps = {
  /** Id of the reaction config. Articles and users' posts have different configs. */
  appId: string;
  /** Identifies the article or post in the reactions API. For articles, see `getReactionsApiArticleId`. */
  refId: string;
  /** If true, a tap calls `onPress`, but adds or removes no reaction. Set it for guests. */
  disableCount: boolean;
  testPropsScreenName?: string;
  /**
   * Called when the user taps a reaction, unless the tap removes the reaction.
   * For guests, call `onLoggedIn` with the reaction's id to add the reaction after the sign-in.
   */
  onPress?: (reactionId: string, onLoggedIn: (reactionId: string) => void) => void;
  onAddReaction?: (reactionId: string) => void;
  onRevokeReaction?: (reactionId: string) => void;
};

const noReactions: readonly ReactionConfig['allowedReactions'][number][] = [];

/** Returns the reactions to an article or post. While `config` is undefined, render nothing. */
export function useReactions(props: ReactionProps) {
  const { appId, refId, disableCount, onPress, onAddReaction, onRevokeReaction } = props;
  const dispatch = useDispatch();
  const config = useSelector(({ reactions }) => reactions.configs[appId]);
  const isLoading = useSelector(({ reactions }) => reactions.isLoadingMyReactions);
  const entries = useSelector(({ reactions }) => reactions.myReactions[refId]);
  const serverCounts = useSelector(({ reactionCounts }) => reactionCounts[refId]);
  const allowedReactions = config?.allowedReactions ?? noReactions;
  const { myCounts, totalCounts } = useMemo(
    () => getMyAndTotalCounts({ allowedReactions }, entries, serverCounts),
    [allowedReactions, entries, serverCounts],
  );
  const ownReaction = allowedReactions.find(({ reactionId }) => isLike(myCounts[reactionId]));
  const canReact = !disableCount && config !== undefined && canRevoke(config);

  const add = (reactionId: string) => {
    dispatch(
      ReactionActions.addReactionRequest({
        appId,
        refId,
        reactionId,
        increment: 1,
        rawTotalCount: totalCounts[reactionId] ?? 0,
        recentReactionId: ownReaction?.reactionId,
      }),
    );
    onAddReaction?.(reactionId);
  };

  // The reaction that a guest has tapped. It is added after the sign-in, when the member's earlier reactions
  // have loaded.
  const [reactionAfterSignIn, setReactionAfterSignIn] = useState<string>();
  const addAfterSignIn = useEffectEvent((reactionId: string) => {
    setReactionAfterSignIn(undefined);
    if (canReact && !isLike(myCounts[reactionId])) add(reactionId);
  });
  const areOwnReactionsLoaded = !disableCount && !isLoading;
  useEffect(() => {
    if (areOwnReactionsLoaded && reactionAfterSignIn !== undefined)
      addAfterSignIn(reactionAfterSignIn);
  }, [areOwnReactionsLoaded, reactionAfterSignIn]);

  const press = (reactionId: string) => {
    if (canReact && isLike(myCounts[reactionId])) {
      dispatch(ReactionActions.revokeReactionRequest(appId, refId, reactionId));
      onRevokeReaction?.(reactionId);
      return;
    }
    if (canReact) add(reactionId);
    onPress?.(reactionId, setReactionAfterSignIn);
  };

  return { config, allowedReactions, myCounts, totalCounts, ownReaction, canReact, press };
}

export type OfferedReactions = ReturnType<typeof useReactions>;
