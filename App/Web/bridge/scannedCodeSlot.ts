import type { Action } from '@/Store/action';
import { createSlot } from '@/Store/slot';
import type { StoreState } from '@/Store/state';

/** The text of a code that the reader scanned for a page, until the page has it. The wallet fills this. */
export const scannedCodeSlot = createSlot<{
  read(state: StoreState): string | null;
  reset(): Action;
}>({ read: () => null, reset: () => ({ type: 'NO_SCANNER' }) });
