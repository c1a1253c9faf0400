import { mergeCommonParams } from '@/Backend/CommonParams';
import { defineClient, get } from '@/Backend/client';
import { languageSlot } from '@/Backend/languageSlot';
import type { StoreState } from '@/Store/state';

const inLanguage = (state: StoreState) => ({ language: languageSlot.get()(state) });

/** The hot comments, which three servers share. Without a network a call fails at once. */
export const HotCommentApi = defineClient(
  {
    baseUrl: 'VX_HOT_COMMENT_API_BASE_URL',
    common: mergeCommonParams,
    retries: false,
    waitsForNetwork: false,
  },
  {
    getHotComments: () => get('articles/hot/comment', { params: inLanguage }),
  },
);
