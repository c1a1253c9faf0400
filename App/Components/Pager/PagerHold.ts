import { createContext } from 'react';

/**
 * What is swiped aside by itself tells the pages around it while a finger lies on it, else Android's pages
 * would take the swipe. Others leave it to the innermost by themselves.
 */
export const PagerHold = createContext((_isHeld: boolean) => {});
