import { createSlot } from '@/Store/slot';
import type { StoreState } from '@/Store/state';

/** Selects the member's account id. `App/Account/` provides it. */
export const accountIdSlot = createSlot((_: StoreState): string | null => null);
