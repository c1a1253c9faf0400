import { getDeviceId } from '@/Platform/device';
import { AppConstants } from './AppConstants';
import { buildConfig } from './buildConfig';
import { mergeCommonParamsForNewApi, mergeCommonParamsForRemoteConfigApi } from './CommonParams';
import { defineClient, get, path } from './client';
import { languageSlot } from './languageSlot';

/** The feeds by the type of the list that shows them; some are made for the one who reads. */
const feeds = {
  categoryArticle: { pathOf: (id: string) => path`feed/zone/${id}`, personal: false },
  hotArticle: { pathOf: () => 'feed/hot', personal: false },
  issue: { pathOf: () => 'feed/issue', personal: false },
  recommend: { pathOf: () => 'feed/home', personal: true },
  categorizedVideo: { pathOf: (id: string) => path`feed/video/${id}`, personal: true },
};

/** Where a page begins, as the page before told it; the first page may go without. */
type Offset = string | number | null;

/** The publisher's content. It comes in the reader's language. */
export const NewsfeedApi = defineClient(
  {
    baseUrl: 'NEWSFEED_API_BASE_URL',
    common: mergeCommonParamsForNewApi,
    headers: (state) => ({ Accept: 'application/json', language: languageSlot.get()(state) }),
  },
  {
    getCategoryArticles: (
      listType: keyof typeof feeds,
      id = '',
      offset: Offset = 0,
      bucketId = '',
    ) => {
      const { pathOf, personal } = feeds[listType];
      return get(pathOf(id), {
        params: { offset, ...(personal && { bucketId, deviceId: getDeviceId() }) },
      });
    },
    getArticle: (articleId: string) => get(path`articles/${articleId}`),
    getRelatedArticles: (articleId: string) =>
      get(path`articles/${articleId}/related`, { params: { deviceId: getDeviceId() } }),
    getSearchResult: (query: string, sort: string, offset: Offset = 1) =>
      get('search', { params: { query, sort, offset } }),

    getHomeMenu: (referral = '') =>
      get(path`menus/${buildConfig.MENU_ID}`, { params: { referral, name: 'app_1_10_0' } }),
    getHotTags: () => get('tags/hot/'),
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
