import { createSlot } from '@/Store/slot';
import type { StoreState } from '@/Store/state';

/** Who is signed in; the account fills it where it plugs itself in. */
export const accountIdSlot = createSlot((_: StoreState): string | null => null);
