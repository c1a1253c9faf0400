import type { Action } from '@/Store/action';
import { createSlot } from '@/Store/slot';
import type { StoreState } from '@/Store/state';

/** Stores the text of a scanned code until the page that requested it has read it. Filled by the scanner. */
export const scannedCodeSlot = createSlot<{
  read(state: StoreState): string | null;
  reset(): Action;
}>({ read: () => null, reset: () => ({ type: 'NO_SCANNER' }) });
