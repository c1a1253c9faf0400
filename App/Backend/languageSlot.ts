import { slot } from '@/Store/slot';
import type { StoreState } from '@/Store/state';

/** The language in which servers shall answer; the translations fill it in. */
export const languageSlot = slot((_: StoreState): 'zh-Hans' | 'zh-Hant-TW' => 'zh-Hans');
