import { useEffect, useEffectEvent, useLayoutEffect, useState } from 'react';
import { useOwner } from '@/Account';
import { HeaderLeftButton } from '@/Components/Header/HeaderLeftButton';
import { t } from '@/I18n/translator';
import { back } from '@/Navigation/actions';
import { useScreen, useSetOptions } from '@/Navigation/useNavigation';
import { onAppStateChange } from '@/Platform/appState';
import { onBackButton } from '@/Platform/backButton';
import type { Action } from '@/Store/action';
import { useSelector, useStore } from '@/Store/hooks';
import type { StoreState } from '@/Store/state';
import { Images } from '@/Themes/Images';

/** What a slice knows of its last request. */
type PointRequest = {
  /** The result screen that it belongs to. */
  screenKey: string | null;
  fetching: boolean;
};

/**
 * What became of the code that a result screen was opened with; nothing until this screen's own answer is there.
 *
 *   const answer = useOwnAnswer((state) => state.payPoint, (key) => payPointRequest(token, amount, key));
 *   if (!answer) return <ListLoadingFooter />;
 *
 * The request goes out once, however often the screen is drawn: when the device is online and the reader is
 * here. Who leaves before that has withdrawn it. While it is out, nothing leads to a second one beside it.
 */
export function useOwnAnswer<Request extends PointRequest>(
  read: (state: StoreState) => Request,
  request: (screenKey: string) => Action,
): Request | undefined {
  const { key } = useScreen();
  const { dispatch, getState } = useStore();
  const isOwner = useOwner('member');
  const last = useSelector(read);
  const isOwn = last.screenKey === key;
  const isOut = isOwn && last.fetching;
  // The slice forgets it with the next request; a screen that lies below keeps it.
  const [answer, setAnswer] = useState<Request>();
  if (isOwn && !isOut && !answer) setAnswer(last);

  const isWanted = isOwner && !isOwn && !answer;
  const canGoOut = useSelector(canSend(key));
  const send = useEffectEvent(() => {
    // The network may have gone since this was drawn.
    if (canSend(key)(getState())) dispatch(request(key));
  });
  useEffect(() => {
    if (isWanted && canGoOut) send();
  }, [isWanted, canGoOut]);
  useWithdrawal(key, isWanted && !canGoOut);

  useEffect(() => {
    if (isOut) return onBackButton(() => getState().navigation.currentRouteKey === key);
  }, [isOut, key, getState]);
  return isOwner ? answer : undefined;
}

const canSend = (key: string) => (state: StoreState) =>
  state.networkState.isConnected &&
  state.navigation.currentRouteKey === key &&
  !state.payPoint.fetching &&
  !state.collectPoint.fetching &&
  !state.scanner.fetching;

/** The header's arrow leads out, and so does leaving the app: nothing goes out behind the member's back. */
function useWithdrawal(key: string, isWaiting: boolean) {
  const { dispatch } = useStore();
  const setOptions = useSetOptions();
  useLayoutEffect(() => {
    if (!isWaiting) return;
    const leave = () => dispatch(back(key));
    setOptions({
      headerLeft: ({ tintColor }) => (
        <HeaderLeftButton
          label={t('screenReader.back')}
          iconSource={Images.icoBack}
          tintColor={tintColor}
          onPress={leave}
        />
      ),
    });
    const stopListening = onAppStateChange((state) => state === 'background' && leave());
    return () => {
      stopListening();
      setOptions({ headerLeft: () => null });
    };
  }, [isWaiting, key, dispatch, setOptions]);
}
