import { createContext, useContext } from 'react';
import { useIsScreenFocused } from './useIsScreenFocused';

const IsCurrent = createContext(true);

/** Around one of several pages on a screen: whether the reader has turned to it. */
export const CurrentPageProvider = IsCurrent.Provider;

/**
 * The reader sees the page on which a component stands. Ask as far down as you can: what asks is drawn
 * anew each time another screen comes or goes, just when that one wants to be drawn.
 */
export function useIsPageFocused(): boolean {
  const isCurrent = useContext(IsCurrent);
  return useIsScreenFocused() && isCurrent;
}
