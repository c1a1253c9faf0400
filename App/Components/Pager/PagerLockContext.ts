import { createContext } from 'react';

/**
 * A swipeable component calls this while it is touched, otherwise Android's pager would take over the swipe.
 * On other platforms, the innermost scroll view gets the swipe anyway.
 */
export const PagerLockContext = createContext((_isLocked: boolean) => {});
