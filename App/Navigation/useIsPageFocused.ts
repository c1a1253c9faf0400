import { createContext, useContext } from 'react';
import { useIsScreenFocused } from './useIsScreenFocused';

const IsCurrentPage = createContext(true);

/** Wraps each page of a pager. Its value tells whether the page is the current one. */
export const CurrentPageProvider = IsCurrentPage.Provider;

/**
 * Whether the component is on the current page of the focused screen. Use it in small components: they re-render
 * whenever the focus changes, just when the other screen renders.
 */
export function useIsPageFocused(): boolean {
  const isCurrent = useContext(IsCurrentPage);
  return useIsScreenFocused() && isCurrent;
}
