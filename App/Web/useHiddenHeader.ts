import { useLayoutEffect, useState } from 'react';
import { useSetOptions } from '@/Navigation/useNavigation';

/**
 * A page may hide the header of its screen, but not for the strangers to whom it leads, nor when the next page can't be
 * loaded: the way out is there.
 */
export function useHiddenHeader(isWanted: boolean, foreignAddress: string) {
  const setOptions = useSetOptions();
  const [hasFailed, onFailure] = useState(false);
  const isHidden = isWanted && foreignAddress === '' && !hasFailed;
  useLayoutEffect(() => setOptions({ headerShown: !isHidden }), [setOptions, isHidden]);
  return { isHidden, onFailure };
}
