/*
 * Maps the route name to a function that returns the screen.
 */
import type { Screens } from '@/Navigation/feature';
import { HotCommentListScreen } from './hot/HotCommentListScreen';

export const commentsScreens: Screens = {
  HotCommentListScreen: () => HotCommentListScreen,
};
