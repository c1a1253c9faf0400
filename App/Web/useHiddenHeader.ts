import { useLayoutEffect } from 'react';
import { useSetOptions } from '@/Navigation/useNavigation';

/** A page may hide the header of its screen, but not for the strangers to whom it leads: the way out is there. */
export function useHiddenHeader(isWanted: boolean, foreignAddress: string): boolean {
  const setOptions = useSetOptions();
  const isHidden = isWanted && foreignAddress === '';
  useLayoutEffect(() => setOptions({ headerShown: !isHidden }), [setOptions, isHidden]);
  return isHidden;
}
