import { createContext } from 'react';

/**
 * Locks and unlocks the pager around a swipeable component. Lock the pager while the component is touched,
 * otherwise Android's pager would take over the swipe. On other platforms, the innermost scroll view gets the
 * swipe anyway.
 */
export const PagerLockContext = createContext((_isLocked: boolean) => {});
