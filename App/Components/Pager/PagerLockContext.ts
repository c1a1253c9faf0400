import { createContext } from 'react';

/** Locks the pager while the user swipes something on a page. Otherwise Android's pager would handle the swipe. */
export const PagerLockContext = createContext((_isLocked: boolean) => {});
