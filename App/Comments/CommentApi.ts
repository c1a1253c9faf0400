import { renewCommentToken } from '@/Account';
import { commentAccessTokenSelector } from '@/Backend/AppConfigSelectors';
import { defineClient, post, type TokenOptions } from '@/Backend/client';
import { type ApiResponse, type Fields, isRequestOutcomeUnknown } from '@/Backend/http';
import { fields, optional, text } from '@/Backend/parsers';
import { commentTokenSelector } from '@/Backend/ServiceTokenSelectors';
import type { StoreState } from '@/Store/state';
import type { ReportCommentType } from './CommentBarState';
import type { CommentArticle, CommentTarget } from './CommentRenderObject';
import { threadUrlSelector } from './CommentSelectors';
import type { Draft } from './DraftRedux';
import { errorMessageFromCode } from './resultCodes';

/** The category of the app's comments in the comment API. */
const form_category_id = 64;

const getAccessTokenParams = (state: StoreState) => ({
  access_token: commentAccessTokenSelector(state),
});
const getUserTokenParams = (state: StoreState) => ({
  ...getAccessTokenParams(state),
  user_id: commentTokenSelector(state),
});

/**
 * Creates the form fields of a request. The field `do` selects the operation, as all operations share one
 * URL.
 */
const createFormRequestOptions = (
  getTokenParams: (state: StoreState) => Fields,
  fields: Fields,
) => ({
  urlEncoded: (state: StoreState) => ({ ...getTokenParams(state), ...fields }),
});

const parseCode = fields({ applicationCode: optional(text, undefined) });

/** Returns the result code in the response body. The server sets it independently of the HTTP status. */
export function getResultCode({ data }: ApiResponse): string | undefined {
  return optional(parseCode, { applicationCode: undefined })(data).applicationCode;
}

const TOKEN_REJECTED = 'P0026';

/** The user's token for all comment servers. It can expire before the session does, so the app renews it. */
const commentToken: TokenOptions = {
  signIn: 'sso',
  getToken: commentTokenSelector,
  isRejected: (response: ApiResponse) => getResultCode(response) === TOKEN_REJECTED,
  refresh: renewCommentToken,
  rejectionMessage: ({ language }) => errorMessageFromCode(TOKEN_REJECTED, language.current),
};

/** Options for requests that change data. The app sends such requests only with a comment token. */
export const requireCommentToken = { token: { ...commentToken, isRequired: true } };

/** True if the app sent the request but got no response. The server may have processed the request. */
export const isCommentOutcomeUnknown = (response: ApiResponse) =>
  response.problem !== 'NOT_SENT' &&
  isRequestOutcomeUnknown(response) &&
  getResultCode(response) === undefined;

/** Result codes for accepted comments that a moderator must approve before other users can see them. */
const awaitingApproval = ['P0022', 'P0023'];

export function getCommentPublishStatus(
  response: ApiResponse,
): 'published' | 'awaitingApproval' | 'failed' {
  const code = getResultCode(response) ?? '';
  if (response.ok && code === 'P0000') return 'published';
  return response.ok && awaitingApproval.includes(code) ? 'awaitingApproval' : 'failed';
}

const CommentApi = defineClient(
  { baseUrl: 'COMMENT_API_BASE_URL', token: commentToken },
  {
    getComments: (article: CommentArticle, pageSize: number, loadMoreKey: string | null = null) =>
      post('', {
        retry: true,
        urlEncoded: (state) => ({
          ...getUserTokenParams(state),
          key: threadUrlSelector(state)(article),
          loadMoreKey: loadMoreKey ?? '',
          sum: pageSize,
          do: 'get_article_comment_info',
          form_category_id,
        }),
      }),
    likeComment: (id: string, form_user_id: string) =>
      post('', {
        ...requireCommentToken,
        retry: true,
        ...createFormRequestOptions(getUserTokenParams, {
          do: 'support_comment_info',
          id,
          form_user_id,
        }),
      }),
    unlikeComment: (id: string) =>
      post('', {
        ...requireCommentToken,
        retry: true,
        ...createFormRequestOptions(getUserTokenParams, { do: 'unsupport_comment_info', id }),
      }),
    addComment: (article: CommentArticle, { text, replyTo }: Draft) =>
      post('', {
        ...requireCommentToken,
        urlEncoded: (state) => ({
          ...getUserTokenParams(state),
          do: 'insert_comment_info',
          to_user_id: 0,
          comment_title: article.title,
          content: text,
          comment_url: threadUrlSelector(state)(article),
          parent_id: replyTo?.id ?? '0',
          device: 'mobile',
          form_category_id,
          comment_article_id: article.serviceId ?? article.articleId,
        }),
      }),
    getReportCommentTypes: () =>
      post('', {
        retry: true,
        ...createFormRequestOptions(getAccessTokenParams, {
          do: 'get_report_category',
          form_category_id,
        }),
      }),
    reportComment: (comment: CommentTarget, type: ReportCommentType, { text }: Draft) =>
      post('', {
        ...requireCommentToken,
        urlEncoded: (state) => ({
          ...getAccessTokenParams(state),
          do: 'report_comment_info',
          comment_id: comment.id,
          report_idtype: type.id,
          report_content: text.trim() ? text : type.title,
          report_from_uid: commentTokenSelector(state),
        }),
      }),
  },
);

export const commentApi = CommentApi.create();
