import { createSlot } from '@/Store/slot';
import type { StoreState } from '@/Store/state';

/** The language in which servers shall answer; the translations fill it in. */
export const languageSlot = createSlot((_: StoreState): 'zh-Hans' | 'zh-Hant-TW' => 'zh-Hans');
