import { useLayoutEffect, useState } from 'react';
import { useSetScreenOptions } from '@/Navigation/useNavigation';

/**
 * Hides the header of a web page. Untrusted pages and pages that failed to load keep their header, so that the user can
 * go back.
 */
export function useHideHeaderIfTrusted(shouldHide: boolean, untrustedUrl: string) {
  const setOptions = useSetScreenOptions();
  const [hasFailed, onFailure] = useState(false);
  const isHidden = shouldHide && untrustedUrl === '' && !hasFailed;
  useLayoutEffect(() => setOptions({ headerShown: !isHidden }), [setOptions, isHidden]);
  return { isHidden, onFailure };
}
