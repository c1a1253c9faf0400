/*
 * Maps the route name Bookmark to a function that returns its screen component.
 */
import type { Screens } from '@/Navigation/feature';
import { BookmarkScreen } from './BookmarkScreen';

export const bookmarksScreens: Screens = {
  Bookmark: () => BookmarkScreen,
};
