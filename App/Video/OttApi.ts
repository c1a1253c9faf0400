import { mergeCommonParamsForNewApi } from '@/Backend/CommonParams';
import { defineClient, get, path } from '@/Backend/client';
import type { ApiResponse } from '@/Backend/http';
import { isNewsProgramme } from './programme';

/** Requests the publisher's video programmes, their episodes, and live events. */
const OttApi = defineClient(
  { baseUrl: 'OTT_API_BASE_URL', common: mergeCommonParamsForNewApi },
  {
    getOttCategories: () => get('categories'),
    getOttVideoList: (categoryId = '0', page = 1) =>
      get(path`categories/${categoryId}`, {
        params: isNewsProgramme(categoryId) ? { page } : { categoryId, page, pageSize: 15 },
      }),
    getOttVideoDetail: (articleId: string) => get(path`articles/${articleId}`),
    getLiveEvents: () => get('events'),
  },
);

export const ottApi = OttApi.create();

/** Returns the error code that is stored and shown in a toast. */
export const getErrorCode = ({ problem }: ApiResponse): string =>
  problem === 'INVALID_RESPONSE' ? 'INVALID_DATA_OR_META' : String(problem);
