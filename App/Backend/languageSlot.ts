import { createSlot } from '@/Store/slot';
import type { StoreState } from '@/Store/state';

/** Selects the language of server responses. `App/I18n/` fills the slot. */
export const languageSlot = createSlot((_: StoreState): 'zh-Hans' | 'zh-Hant-TW' => 'zh-Hans');
