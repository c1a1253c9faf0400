/*
 * Maps two route names to functions that return the components of their screens.
 */
import type { Screens } from '@/Navigation/feature';
import { VideoDetailScreen } from './episode/VideoDetailScreen';
import { LiveEventScreen } from './liveEvent/LiveEventScreen';

export const videoScreens: Screens = {
  LiveEvent: () => LiveEventScreen,
  VideoDetail: () => VideoDetailScreen,
};
