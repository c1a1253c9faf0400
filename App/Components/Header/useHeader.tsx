import { type ReactElement, useEffectEvent, useLayoutEffect } from 'react';
import { back } from '@/Navigation/actions';
import { useScreen, useSetScreenOptions } from '@/Navigation/useNavigation';
import { useStore } from '@/Store/hooks';
import { useBackButton } from '../useBackButton';
import { BackIconButton } from './BackIconButton';

/** Header options of a screen. Omitted options keep the value from the route's definition. */
type Header = {
  title?: string;
  right?: ReactElement | null;
  /** Replaces the back button. */
  left?: ReactElement | null;
  /** Called when the user presses the header's or Android's back button. Return true to stay on the screen. */
  onBack?: () => unknown;
};

/**
 * Sets header options that depend on the screen's content:
 *
 *   useHeader({ title: article.mainCategory, right: <FontScaleButton />, onBack: trackTapBack });
 */
export function useHeader({ title, right, left, onBack }: Header) {
  const { key } = useScreen();
  const { dispatch, getState } = useStore();
  const setOptions = useSetScreenOptions();
  const hasOnBack = onBack !== undefined;

  const goBack = useEffectEvent(() => {
    // Ignore a second press while the screen is closing.
    if (getState().navigation.currentRouteKey !== key) return;
    if (onBack?.() !== true) dispatch(back(key));
  });
  useBackButton(() => goBack(), hasOnBack);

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
    if (!hasOnBack) return;
    setOptions({ headerLeft: () => <BackIconButton handlePress={() => goBack()} /> });
  }, [hasOnBack, setOptions]);
}
