import { useEffect, useEffectEvent, useMemo, useState } from 'react';
import { useDispatch, useSelector } from '@/Store/hooks';
import { ReactionActions, type ReactionConfig } from './ReactionRedux';
import { canRevoke, isLike } from './ReactionRules';
import { combineReactionData } from './ReactionSelectors';

/** What a page gives to whatever lets its reader react. */
export type ReactionHost = {
  /** Names the configuration that holds. */
  appId: string;
  /** What is reacted to, by `reactionRefOf`. */
  refId: string;
  /** Nobody is signed in: a press only reaches the page. */
  disableCount: boolean;
  testPropsScreenName?: string;
  /** Every press that takes nothing back. A page that asks for a sign-in first calls `onLoggedIn` after it. */
  onPress?: (reactionId: string, onLoggedIn: (reactionId: string) => void) => void;
  onAddReaction?: (reactionId: string) => void;
  onRevokeReaction?: (reactionId: string) => void;
};

const noReactions: readonly ReactionConfig['allowedReactions'][number][] = [];

/** The reactions to one thing, and what a press on one of them does. Without a `config` nothing is drawn. */
export function useReactions(host: ReactionHost) {
  const { appId, refId, disableCount, onPress, onAddReaction, onRevokeReaction } = host;
  const dispatch = useDispatch();
  const config = useSelector(({ reactions }) => reactions.configs[appId]);
  const isLoading = useSelector(({ reactions }) => reactions.isLoadingMyReactions);
  const entries = useSelector(({ reactions }) => reactions.myReactions[refId]);
  const serverCounts = useSelector(({ reactionCounts }) => reactionCounts[refId]);
  const allowedReactions = config?.allowedReactions ?? noReactions;
  const { myCounts, totalCounts } = useMemo(
    () => combineReactionData({ allowedReactions }, entries, serverCounts),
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

  // What a guest signed in for counts as soon as it shows whether he has given it before.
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
