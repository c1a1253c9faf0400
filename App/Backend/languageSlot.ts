import { createSlot } from '@/Store/slot';
import type { StoreState } from '@/Store/state';

/** The selector for the language of server responses, which `App/I18n/` provides. */
export const languageSlot = createSlot((_: StoreState): 'zh-Hans' | 'zh-Hant-TW' => 'zh-Hans');
