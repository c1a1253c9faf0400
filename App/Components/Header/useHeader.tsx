import { type ReactElement, useEffectEvent, useLayoutEffect } from 'react';
import { back } from '@/Navigation/actions';
import { useScreen, useSetOptions } from '@/Navigation/useNavigation';
import { useStore } from '@/Store/hooks';
import { useBackButton } from '../useBackButton';
import { BackIconButton } from './BackIconButton';

/** What is left out stays as the route declares it. */
type Header = {
  title?: string;
  right?: ReactElement | null;
  /** In place of the way back. */
  left?: ReactElement | null;
  /** The reader goes back, by the header's button or by Android's. Answer true to keep him here. */
  onBack?: () => unknown;
};

/**
 * A header that follows what its screen shows:
 *
 *   useHeader({ title: article.mainCategory, right: <FontScaleButton />, onBack: trackTapBack });
 */
export function useHeader({ title, right, left, onBack }: Header) {
  const { key } = useScreen();
  const { dispatch, getState } = useStore();
  const setOptions = useSetOptions();
  const hearsOfBack = onBack !== undefined;

  const goBack = useEffectEvent(() => {
    // While the screen slides away he has gone back already.
    if (getState().navigation.currentRouteKey !== key) return;
    if (onBack?.() !== true) dispatch(back(key));
  });
  useBackButton(() => goBack(), hearsOfBack);

  useLayoutEffect(() => {
    if (title !== undefined) setOptions({ title });
  }, [title, setOptions]);

  useLayoutEffect(() => {
    if (right !== undefined) setOptions({ headerRight: () => right });
  }, [right, setOptions]);

  useLayoutEffect(() => {
    if (left !== undefined) setOptions({ headerLeft: () => left });
  }, [left, setOptions]);

  useLayoutEffect(() => {
    if (!hearsOfBack) return;
    setOptions({ headerLeft: () => <BackIconButton handlePress={() => goBack()} /> });
  }, [hearsOfBack, setOptions]);
}
