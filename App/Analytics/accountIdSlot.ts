import { createSlot } from '@/Store/slot';
import type { StoreState } from '@/Store/state';

/** Selects the member's account ID. `App/Account/` fills the slot. */
export const accountIdSlot = createSlot((_: StoreState): string | null => null);
