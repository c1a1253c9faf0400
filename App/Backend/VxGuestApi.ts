import { mergeCommonParamsForNewApi } from './CommonParams';
import { defineClient, get } from './client';

/** The posts of the guest columns. */
export const VxGuestApi = defineClient(
  { baseUrl: 'VXK_API_BASE_URL', common: mergeCommonParamsForNewApi },
  {
    getvxkSearchResult: (query: string, sort: string, offset: string) =>
      get('vxkSearch', { params: { query, sort, offset } }),
  },
);
