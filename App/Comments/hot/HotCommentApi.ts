/*
 * Declares the backend calls for hot comments: two reads, for the promoted articles and for the
 * ranking, and one form post that adds a reply. Values that depend on the store, such as language,
 * web host and tokens, come from functions of the state, so nothing is captured when the module
 * loads.
 */
import { commentAccessTokenSelector, defaultWebHostSelector } from '@/Backend/AppConfigSelectors';
import { mergeCommonParams } from '@/Backend/CommonParams';
import { defineClient, get, post } from '@/Backend/client';
import { languageSlot } from '@/Backend/languageSlot';
import { commentTokenSelector } from '@/Backend/ServiceTokenSelectors';
import { getArticleUrlById } from '@/Backend/webUrls';
import type { StoreState } from '@/Store/state';
import { requireCommentToken } from '../CommentApi';
import type { Draft } from '../DraftRedux';
import type { HotCommentTarget } from './HotCommentRedux';

const getLanguageParam = (state: StoreState) => ({ language: languageSlot.get()(state) });

/** The API for hot comments. When the device is offline, requests fail immediately. */
export const HotCommentApi = defineClient(
  {
    baseUrl: 'VX_HOT_COMMENT_API_BASE_URL',
    common: mergeCommonParams,
    retry: false,
    waitsForNetwork: false,
  },
  {
    getHotComments: () => get('articles/hot/comment', { params: getLanguageParam }),
    getHotCommentList: (articleId: string, loadMoreKey: string | null) =>
      get('news_list_comment', {
        params: (state) => ({ ...getLanguageParam(state), articleId, loadMoreKey }),
      }),
    // Uses only the text of the draft; everything else comes from the comment being answered.
    // Answering comment 12 sends `parent_id` 12 if its own parent is null, but 5 if its parent is
    // 5. `to_user_id` is the same in both cases.
    addHotComment: (comment: HotCommentTarget, { text }: Draft) =>
      post('api/', {
        ...requireCommentToken,
        urlEncoded(state) {
          // Computed once because it is sent as both `comment_url` and `key`, which therefore
          // can't differ.
          const url = getArticleUrlById(comment.articleId, defaultWebHostSelector(state));
          return {
            access_token: commentAccessTokenSelector(state),
            comment_title: comment.title,
            comment_url: url,
            content: text,
            device: 'mobile',
            do: 'insert_comment_info',
            form_category_id: comment.comment_category_id,
            key: url,
            // Replies are only one level deep, so a reply to a reply gets the same parent.
            parent_id: comment.comment_parent_id ?? comment.comment_id,
            to_user_id: comment.comment_to_user_id,
            user_id: commentTokenSelector(state),
          };
        },
      }),
  },
);
