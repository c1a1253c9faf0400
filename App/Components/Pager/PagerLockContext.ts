import { createContext } from 'react';

/**
 * Locks or unlocks the surrounding pager. Swipeable components lock the pager while the user touches them,
 * otherwise Android's pager would take over the swipe.
 */
export const PagerLockContext = createContext((_isLocked: boolean) => {});
