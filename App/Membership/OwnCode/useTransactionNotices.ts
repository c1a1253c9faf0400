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

const transactionFeed = getMemberFeed(
  'transactionNoti',
  tokenSelector('currency', 'transactionNotiFeedToken'),
);

const parseTransaction = fields({
  /** What the one did who read the code. */
  verb: optional(text, ''),
  isSuccess: optional(flag, false),
  amount: optional(number, 0),
  actor: optional(text, undefined),
  targetAccountId: optional(text, undefined),
});

/**
 * Opens the result of what another member does with the shown code, once the reader sees its screen: what he
 * has opened since stays. It listens before there is a code: who waits for it may scan and pay at once. What it
 * gives begins anew.
 */
export function useTransactionNotices(): () => void {
  const dispatch = useDispatch();
  const [round, listenAnew] = useReducer((count: number) => count + 1, 0);
  const [result, setResult] = useState<ReturnType<typeof resultOf>>();
  const isSeen = useIsScreenFocused();
  const canListen = useSelector(
    (state) => state.networkState.isConnected && memberIdSelector(state) !== null,
  );
  const feed = useSelector(transactionFeed, shallowEqual);
  const isFetching = useSelector(({ tokens }) => tokens.isFetching);
  const askForToken = useCallback(
    () => void dispatch(TokenActions.generateTokensRequest()),
    [dispatch],
  );
  const answered = feed || !canListen ? 'loaded' : 'failed';
  useAutoRetry(isFetching ? 'loading' : answered, askForToken);
  // biome-ignore lint/correctness/useExhaustiveDependencies: each round is a connection of its own.
  useEffect(() => {
    if (!canListen) return;
    if (!feed) return askForToken();
    return subscribeToFeed(feed, (activities) =>
      setResult((before) => resultOf(activities) ?? before),
    );
  }, [round, canListen, feed, askForToken]);
  useEffect(() => {
    if (result && isSeen) dispatch(result);
  }, [result, isSeen, dispatch]);
  return listenAnew;
}

function resultOf(activities: readonly unknown[]) {
  const [transaction] = list(parseTransaction)(activities.slice(0, 1));
  if (!transaction?.isSuccess || transaction.amount <= 0) return undefined;
  const { verb, amount, actor, targetAccountId } = transaction;
  return reset([
    { routeName: 'MyMembershipPoint', params: undefined },
    {
      routeName: verb === 'pay' ? 'PayPointScanResultScreen' : 'CollectPointScanResultScreen',
      params: { amount, skipRequestOnMount: true, actor, targetAccountId },
    },
  ]);
}
