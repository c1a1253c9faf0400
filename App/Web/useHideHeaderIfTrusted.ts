import { useLayoutEffect, useState } from 'react';
import { useSetScreenOptions } from '@/Navigation/useNavigation';

/** Hides a web page's header, unless the page is untrusted or failed to load: the user must be able to go back. */
export function useHideHeaderIfTrusted(shouldHide: boolean, untrustedUrl: string) {
  const setOptions = useSetScreenOptions();
  const [hasFailed, onFailure] = useState(false);
  const isHidden = shouldHide && untrustedUrl === '' && !hasFailed;
  useLayoutEffect(() => setOptions({ headerShown: !isHidden }), [setOptions, isHidden]);
  return { isHidden, onFailure };
}
