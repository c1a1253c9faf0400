/*
 * Maps the `Feedback` route to a function that returns its screen component.
 */
import type { Screens } from '@/Navigation/feature';
import { FeedbackScreen } from './FeedbackScreen';

export const feedbackScreens: Screens = {
  Feedback: () => FeedbackScreen,
};
