import { useLayoutEffect, useState } from 'react';
import { useSetOptions } from '@/Navigation/useNavigation';

/** Hides the header, unless the page is untrusted or has failed to load: the user needs the header's back button. */
export function useHiddenHeader(shouldHide: boolean, untrustedUrl: string) {
  const setOptions = useSetOptions();
  const [hasFailed, onFailure] = useState(false);
  const isHidden = shouldHide && untrustedUrl === '' && !hasFailed;
  useLayoutEffect(() => setOptions({ headerShown: !isHidden }), [setOptions, isHidden]);
  return { isHidden, onFailure };
}
