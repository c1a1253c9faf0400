import { useLayoutEffect, useState } from 'react';
import { useSetScreenOptions } from '@/Navigation/useNavigation';

/** Hides the header. Untrusted pages and pages that failed to load keep the header, as it has the back button. */
export function useHiddenHeader(shouldHide: boolean, untrustedUrl: string) {
  const setOptions = useSetScreenOptions();
  const [hasFailed, onFailure] = useState(false);
  const isHidden = shouldHide && untrustedUrl === '' && !hasFailed;
  useLayoutEffect(() => setOptions({ headerShown: !isHidden }), [setOptions, isHidden]);
  return { isHidden, onFailure };
}
