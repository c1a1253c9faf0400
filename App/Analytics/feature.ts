import type { Feature } from '@/Navigation/feature';
import { DebugDialog } from './DebugDialogRedux';

export const analytics: Feature = { slices: [DebugDialog] };
