import { useLayoutEffect, useState } from 'react';
import { useSetOptions } from '@/Navigation/useNavigation';

/** Hides the header. Untrusted pages and pages that failed to load keep the header, as it has the back button. */
export function useHiddenHeader(shouldHide: boolean, untrustedUrl: string) {
  const setOptions = useSetOptions();
  const [hasFailed, onFailure] = useState(false);
  const isHidden = shouldHide && untrustedUrl === '' && !hasFailed;
  useLayoutEffect(() => setOptions({ headerShown: !isHidden }), [setOptions, isHidden]);
  return { isHidden, onFailure };
}
