import { createContext, useContext } from 'react';
import { useIsScreenFocused } from './useIsScreenFocused';

const IsCurrentPage = createContext(true);

/** Wrap each page of a pager in this provider. Set its `value` to true for the current page. */
export const CurrentPageProvider = IsCurrentPage.Provider;

/** Whether the component is on the current page of the focused screen. Each focus change re-renders the component. */
export function useIsPageFocused(): boolean {
  const isCurrent = useContext(IsCurrentPage);
  return useIsScreenFocused() && isCurrent;
}
