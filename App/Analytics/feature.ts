/*
 * Bundles the slices and sagas of analytics, so that the app can register them together.
 */
import type { Feature } from '@/Navigation/feature';
import { DebugDialog } from './DebugDialogRedux';
import { trackingSagas } from './TrackingRedux';
import { Track, trackSagas } from './TrackRedux';

export const analytics: Feature = {
  slices: [DebugDialog, Track],
  sagas: [...trackSagas, ...trackingSagas],
};
