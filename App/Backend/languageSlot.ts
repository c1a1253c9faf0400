import { createSlot } from '@/Store/slot';
import type { StoreState } from '@/Store/state';

/** Contains the selector for the language of server responses. `App/I18n/feature.ts` fills this slot. */
export const languageSlot = createSlot((_: StoreState): 'zh-Hans' | 'zh-Hant-TW' => 'zh-Hans');
