import { mergeCommonParamsForNewApi } from './CommonParams';
import { defineClient, get, post } from './client';
import { ssoToken } from './ssoToken';

type BookmarkParam = { articleId: string; articleUrl: string };

/** Client for bookmarks and referral codes, which are stored on the guest column's server. */
export const VxkMemberApi = defineClient(
  {
    baseUrl: 'VXK_API_BASE_URL',
    common: mergeCommonParamsForNewApi,
    headers: (state) => ({ Authorization: `Bearer ${ssoToken.getToken(state)}` }),
    token: ssoToken,
  },
  {
    getBookmark: (page: string | null) => get('collection_list_app_vxk', { params: { page } }),
    /** The API accepts one bookmark per request. */
    addBookmark: ({ articleId, articleUrl }: BookmarkParam) =>
      get('collection', { params: { articleId, articleUrl } }),
    removeBookmark: (bookmarkParams: readonly BookmarkParam[]) =>
      get('del_collect', {
        params: {
          del_info_collection: JSON.stringify(
            bookmarkParams.map(({ articleId, articleUrl }) => ({ articleId, articleUrl })),
          ),
        },
      }),
    /** Submits a referral code. */
    referrals: (code: string) => post('', { json: { code } }),
  },
);
