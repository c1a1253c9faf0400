/*
 * Maps each route to a function that returns its screen. `Fan` and `Follow` share one component.
 */
import type { Screens } from '@/Navigation/feature';
import { FollowFanScreen } from './FollowFanScreen';
import { VxGuestDetailScreen } from './VxGuestDetailScreen';

export const guestColumnScreens: Screens = {
  Fan: () => FollowFanScreen,
  Follow: () => FollowFanScreen,
  VxGuestDetail: () => VxGuestDetailScreen,
};
