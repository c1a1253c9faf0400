import { createSlot } from '@/Store/slot';
import type { StoreState } from '@/Store/state';

/** Contains the selector for the member's account ID. `App/Account/` sets the selector at app start. */
export const accountIdSlot = createSlot((_: StoreState): string | null => null);
