import { createContext } from 'react';

/**
 * Provides a function that locks or unlocks the surrounding pager. Swipeable components lock the pager while the user
 * touches them. Otherwise Android's pager would handle the swipe.
 */
export const PagerLockContext = createContext((_isLocked: boolean) => {});
