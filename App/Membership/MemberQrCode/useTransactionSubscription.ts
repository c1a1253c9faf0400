/*
 * Listens to the member's transaction feed and opens a result screen after a successful
 * transaction. The feed needs a token from the store, and the hook requests one if it is missing.
 * A notification is first turned into a navigation action and kept in state. It is dispatched when
 * the screen has the focus, so a result can't interrupt another screen.
 */
import { useCallback, useEffect, useReducer, useState } from 'react';
import { shallowEqual } from 'react-redux';
import { memberIdSelector } from '@/Account';
import { fields, flag, list, number, optional, text } from '@/Backend/parsers';
import { tokenSelector } from '@/Backend/ServiceTokenSelectors';
import { TokenActions } from '@/Backend/TokenRedux';
import { reset } from '@/Navigation/actions';
import { useIsScreenFocused } from '@/Navigation/useIsScreenFocused';
import { getMemberFeed, subscribeToFeed } from '@/Notifications';
import { useAutoRetry } from '@/Platform/Network/autoRetry';
import { useDispatch, useSelector } from '@/Store/hooks';

const transactionFeedSelector = getMemberFeed(
  'transactionNoti',
  tokenSelector('currency', 'transactionNotiFeedToken'),
);

const parseTransaction = fields({
  /** What the member who scanned the code did: "pay" or "collect". */
  verb: optional(text, ''),
  isSuccess: optional(flag, false),
  amount: optional(number, 0),
  actor: optional(text, undefined),
  targetAccountId: optional(text, undefined),
});

/** Opens the result when another member has scanned the QR code. Returns a function that renews the subscription. */
export function useTransactionSubscription(): () => void {
  const dispatch = useDispatch();
  const [subscriptionCount, resubscribe] = useReducer((count: number) => count + 1, 0);
  const [resultNavigation, setResultNavigation] =
    useState<ReturnType<typeof createTransactionResultNavigation>>();
  const isFocused = useIsScreenFocused();
  const canSubscribe = useSelector(
    (state) => state.networkState.isConnected && memberIdSelector(state) !== null,
  );
  // The effect below depends on `feed`. `shallowEqual` keeps the old object while its fields are
  // equal, which avoids needless new subscriptions.
  const feed = useSelector(transactionFeedSelector, shallowEqual);
  const isFetching = useSelector(({ tokens }) => tokens.isFetching);
  const requestFeedToken = useCallback(
    () => void dispatch(TokenActions.generateTokensRequest()),
    [dispatch],
  );
  // Offline or without a member there is nothing to retry, so this counts as loaded.
  const tokenStatus = feed || !canSubscribe ? 'loaded' : 'failed';
  useAutoRetry(isFetching ? 'loading' : tokenStatus, requestFeedToken);
  // biome-ignore lint/correctness/useExhaustiveDependencies: a new count subscribes again.
  useEffect(() => {
    if (!canSubscribe) return;
    if (!feed) return requestFeedToken();
    // React calls the returned function before the next subscription and on unmount, so the old
    // subscription ends first. Activities without a usable result keep the previous one.
    return subscribeToFeed(feed, (activities) =>
      setResultNavigation((previous) => createTransactionResultNavigation(activities) ?? previous),
    );
  }, [subscriptionCount, canSubscribe, feed, requestFeedToken]);
  useEffect(() => {
    if (resultNavigation && isFocused) dispatch(resultNavigation);
  }, [resultNavigation, isFocused, dispatch]);
  return resubscribe;
}

function createTransactionResultNavigation(transactionActivities: readonly unknown[]) {
  // Reads just the first activity. An empty list gives `undefined`, and so no navigation.
  const [transaction] = list(parseTransaction)(transactionActivities.slice(0, 1));
  // Missing fields default to `false` and 0, so an incomplete notification is ignored here.
  if (!transaction?.isSuccess || transaction.amount <= 0) return undefined;
  const { verb, amount, actor, targetAccountId } = transaction;
  // Puts the points screen below the result. Any verb other than "pay" opens the collect result.
  return reset([
    { routeName: 'MyMembershipPoint', params: undefined },
    {
      routeName: verb === 'pay' ? 'PayPointScanResultScreen' : 'CollectPointScanResultScreen',
      params: { amount, skipRequestOnMount: true, actor, targetAccountId },
    },
  ]);
}
