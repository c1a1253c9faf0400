/*
 * Defines the requests for articles, issues, videos, menus and search results. The feeds share one
 * method, which looks up the path and the personalization in a table by list type. Parts of a path
 * go through the `path` template, the rest into `params`. No request here passes a `parse` option,
 * so callers that need checked data parse it themselves, as the saga for the feature intro does.
 */
import { getDeviceId } from '@/Platform/device';
import { AppConstants } from './AppConstants';
import { buildConfig } from './buildConfig';
import { mergeCommonParamsForNewApi, mergeCommonParamsForRemoteConfigApi } from './CommonParams';
import { defineClient, get, path } from './client';
import { languageSlot } from './languageSlot';

/** The API paths of the feeds, keyed by list type. */
const feeds = {
  categoryArticle: { getPath: (id: string) => path`feed/zone/${id}`, isPersonalized: false },
  hotArticle: { getPath: () => 'feed/hot', isPersonalized: false },
  issue: { getPath: () => 'feed/issue', isPersonalized: false },
  recommend: { getPath: () => 'feed/home', isPersonalized: true },
  categorizedVideo: { getPath: (id: string) => path`feed/video/${id}`, isPersonalized: true },
};

/** The start of a page in a list. The server sends the offset of the next page with each page. */
type Offset = string | number | null;

/** Client for the publisher's content, which the server returns in the user's language. */
export const NewsfeedApi = defineClient(
  {
    baseUrl: 'NEWSFEED_API_BASE_URL',
    common: mergeCommonParamsForNewApi,
    // Reads the language from the state it is given, not once when the client is defined, so a
    // later change of language can take effect.
    headers: (state) => ({ Accept: 'application/json', language: languageSlot.get()(state) }),
  },
  {
    // `id` matters only for `categoryArticle` and `categorizedVideo`, as the other paths ignore
    // it. For example, `categorizedVideo` with the ID "7" and the offset 20 requests
    // `feed/video/7`, with the offset, the bucket and the device as parameters. `categoryArticle`
    // with the same arguments requests `feed/zone/7` with the offset alone.
    getCategoryArticles: (
      listType: keyof typeof feeds,
      id = '',
      offset: Offset = 0,
      bucketId = '',
    ) => {
      const { getPath, isPersonalized } = feeds[listType];
      // Spreading `false` adds nothing, so feeds that aren't personalized don't send the device
      // ID.
      return get(getPath(id), {
        params: { offset, ...(isPersonalized && { bucketId, deviceId: getDeviceId() }) },
      });
    },
    getArticle: (articleId: string) => get(path`articles/${articleId}`),
    getRelatedArticles: (articleId: string) =>
      get(path`articles/${articleId}/related`, { params: { deviceId: getDeviceId() } }),
    // The default offset is 1 here, but 0 for the feeds and the related blocks.
    getSearchResult: (query: string, sort: string, offset: Offset = 1) =>
      get('search', { params: { query, sort, offset } }),

    getHomeMenu: (referral = '') =>
      get(path`menus/${buildConfig.MENU_ID}`, { params: { referral, name: 'app_1_10_0' } }),
    getHotTags: () => get('tags/hot/'),
    // Replaces the client's common parameters for this request. The saga that reads the response
    // looks for the same key, "zabro:intro:banner", so change both together.
    getFeatureIntro: (bucketId: string = AppConstants.DEFAULT_BUCKET_ID) =>
      get('pages/key/zabro:intro:banner', {
        common: mergeCommonParamsForRemoteConfigApi,
        params: { bucketId },
      }),

    getIssue: (issueId: string) => get(path`issues/${issueId}`),
    getIssueRelatedBlockItems: (issueId: string, blockId: string, offset: Offset = 0) =>
      get(path`issues/${issueId}/relatedBlock/${blockId}`, { params: { offset } }),

    getVideoCategoryList: (bucketId: string) =>
      get('video/categories', { params: { deviceId: getDeviceId(), bucketId } }),
    getLiveEvent: (code: string) => get(path`video/live/${code}`),
  },
);
