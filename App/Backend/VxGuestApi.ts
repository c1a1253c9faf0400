import { mergeCommonParamsForNewApi } from './CommonParams';
import { defineClient, get } from './client';
import { ssoToken } from './ssoToken';

/** Posts per page. */
export const VXGUEST_LIST_PAGESIZE = 20;

/** Client for the guest column, in which bloggers publish posts. */
export const VxGuestApi = defineClient(
  {
    baseUrl: 'VXK_API_BASE_URL',
    common: mergeCommonParamsForNewApi,
    headers(state): Record<string, string> {
      const token = ssoToken.getToken(state);
      return token ? { Authorization: `Bearer ${token}` } : {};
    },
    // `isRejected` is missing, so that a rejected token doesn't sign the user out.
    token: { signIn: 'sso', getToken: ssoToken.getToken },
  },
  {
    getVxGuests: (current = '1') =>
      get('getpost', { params: { current, pageSize: VXGUEST_LIST_PAGESIZE } }),
    getSingleVxGuest: (articleId: string) => get('getpostinfo', { params: { articleId } }),
    /** Pass null to request the first page. */
    getFollowList: (page: string | null) => get('attention_list', { params: { page } }),
    getFanList: (page: string | null) => get('fans_list', { params: { page } }),
    getvxkSearchResult: (query: string, sort: string, offset: string) =>
      get('vxkSearch', { params: { query, sort, offset } }),
  },
);
