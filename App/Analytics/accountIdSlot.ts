import { createSlot } from '@/Store/slot';
import type { StoreState } from '@/Store/state';

/** The selector for the member's account ID, which `App/Account/` provides. */
export const accountIdSlot = createSlot((_: StoreState): string | null => null);
