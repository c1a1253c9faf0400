import type { Feature } from '@/Navigation/feature';
import { DebugDialog } from './DebugDialogRedux';
import { trackingWorkers } from './TrackingRedux';
import { Track, trackWorkers } from './TrackRedux';

export const analytics: Feature = {
  slices: [DebugDialog, Track],
  workers: [...trackWorkers, ...trackingWorkers],
};
