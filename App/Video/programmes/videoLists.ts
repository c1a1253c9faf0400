/*
 * Defines two lists that contain only videos: the general videos and the episodes of a programme.
 * They share the loading and parsing of pages and differ in key, item type and request. Each page
 * is parsed in two places: the fetcher puts the videos into the video store and returns the
 * response, and `parsePage` turns the body into list entries.
 */
import { parseResponse } from '@/Backend/client';
import { appApi } from '@/Backend/clients';
import type { ApiResponse } from '@/Backend/http';
import { fields, number, optional, requiredList } from '@/Backend/parsers';
import { createListPage, type ListKind, type ListParams } from '@/Lists';
import { ListItemType } from '@/News';
import {
  getRenderVideoObject,
  getVideoListItemId,
  parseVideoRecord,
  VideoActions,
  type VideoRenderObject,
} from '@/Player';
import { put, type SagaGenerator } from '@/Store/effects';
import { ottApi } from '../OttApi';

const firstPage = optional(number, 1);
/**
 * Without `meta`, the response counts as page 1 of 1, so no further page is expected.
 */
const parseVideos = fields({
  response: requiredList(parseVideoRecord),
  meta: optional(fields({ current_page: firstPage, total_page: firstPage }), {
    current_page: 1,
    total_page: 1,
  }),
});

type RequestPage = (params: ListParams, page: number) => SagaGenerator<ApiResponse>;

/** Creates a list that contains only videos and loads numbered pages. */
const createVideoList = (
  getKey: () => string,
  type: 'video' | 'ottVideo',
  requestPage: RequestPage,
): ListKind => ({
  getKey,
  getPageFetcher: (params) =>
    function* (offset) {
      // The offset is the number of the page to load. The first request has none and gets page 1.
      const response = yield* requestPage(params, Number(offset ?? 1));
      const parsed = parseResponse(response, parseVideos);
      // A response that can't be parsed skips the update but is still returned, so the caller sees
      // the failure.
      if (parsed.ok) yield* put(VideoActions.videoUpdate(parsed.data.response));
      return response;
    },
  parsePage(body) {
    const { response, meta } = parseVideos(body);
    const entries = response.map((video) => ({
      type,
      id: getVideoListItemId(video),
      data: getRenderVideoObject(video),
    }));
    return createListPage(entries, meta.current_page, meta.total_page);
  },
});

export const videoList = createVideoList(
  () => 'videos',
  ListItemType.VIDEO,
  (_, page) => appApi.getVideos(page),
);

/**
 * The programme comes from the list parameters, which `videoList` ignores.
 */
export const episodeList = createVideoList(
  () => 'ottVideos',
  ListItemType.OTT_VIDEO,
  ({ categoryId }, page) => ottApi.getOttVideoList(categoryId, page),
);

declare module '@/News/entries' {
  interface EntryData {
    video: VideoRenderObject;
    ottVideo: VideoRenderObject;
  }
}
