import { mergeCommonParams } from '@/Backend/CommonParams';
import { defineClient, get } from '@/Backend/client';
import { languageSlot } from '@/Backend/languageSlot';
import { parseRankings } from './Ranking';

/** Requests the rankings. Needs no `retry`: the app requests the rankings again with each page of recommendations. */
export const HotSpotApi = defineClient(
  {
    baseUrl: 'VX_NEWSFEED_API_BASE_URL',
    common: mergeCommonParams,
    retry: false,
    waitsForNetwork: false,
  },
  {
    getHotSpots: () =>
      get('ranking/list', {
        params: (state) => ({ language: languageSlot.get()(state) }),
        parse: parseRankings,
      }),
  },
);
