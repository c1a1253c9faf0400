import { mergeCommonParamsForNewApi } from './CommonParams';
import { defineClient, get, post } from './client';
import { isAnswered } from './http';
import { signOn } from './signOn';

type BookmarkParam = { articleId: string; articleUrl: string };

/** What the guest columns' platform keeps of a member. */
export const VxkMemberApi = defineClient(
  {
    baseUrl: 'VXK_API_BASE_URL',
    common: mergeCommonParamsForNewApi,
    headers: (state) => ({ Authorization: `Bearer ${signOn.held(state)}` }),
    token: signOn,
  },
  {
    getBookmark: (page: string | null) => get('collection_list_app_vxk', { params: { page } }),
    /** The service takes one at a time. */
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
    /** A code counts once. */
    referrals: (code: string) => post('', { json: { code }, retries: isAnswered }),
  },
);
