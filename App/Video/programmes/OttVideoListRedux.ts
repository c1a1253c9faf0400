/*
 * Stores the programmes, the videos loaded for each of them and the live event, and defines the
 * parsers for programmes and video pages. The three kinds of requests have their own loading flags
 * but share `error`, so starting one request clears the error of another. Videos are kept by
 * category ID. A loaded page brings along the parameters of its request, which tell the reducer
 * which entry to change and whether to append or replace. If the server is down, the entry keeps
 * its videos and only gets a flag.
 */
import { Map } from 'immutable';
import { fields, list, optional, type Parser, text } from '@/Backend/parsers';
import { parseVideoRecord, type VideoRecord } from '@/Player';
import { defineRecord } from '@/Store/record';
import { defineSlice } from '@/Store/slice';

const noText = optional(text, '');

/**
 * Only `code` is required. A programme that lacks one of the other texts still parses.
 */
export const parseOttCategory = fields({
  code: text,
  title: noText,
  color: noText,
  sectionHotHeader: noText,
  sectionCommentHeader: noText,
  sectionRecommendationHeader: noText,
});
export type OttCategory = Parser.Output<typeof parseOttCategory>;

/**
 * A missing section becomes an empty list, so `addVideoPage` treats missing and empty sections
 * alike.
 */
const parseVideos = optional(list(parseVideoRecord), [] as VideoRecord[]);

export const parseOttSections = fields({
  sectionHighlight: parseVideos,
  sectionHot: parseVideos,
  sectionHotHeader: noText,
});
type OttSections = Parser.Output<typeof parseOttSections>;

/**
 * The starting point for a programme without an entry and for a refresh. A refresh therefore also
 * sets `serverError` back to false.
 */
const emptyProgramme = {
  sectionHighlight: [] as readonly VideoRecord[],
  sectionHot: [] as readonly VideoRecord[],
  sectionHotHeader: '',
  /** The last page that contained hot videos. */
  currentPage: 0,
  /** Whether a request has failed because the server was down. */
  serverError: false,
};

const OttVideoListRecord = defineRecord('OttVideoListRecord', {
  fetching: false,
  fetchingCategory: false,
  fetchingLiveEvent: false,
  error: null as string | null,
  categories: [] as readonly OttCategory[],
  ottVideoList: Map<string, typeof emptyProgramme>(),
  /** The current live event, as the server sends it. */
  event: null as unknown,
});

const INITIAL_STATE = OttVideoListRecord();
type State = typeof INITIAL_STATE;

/**
 * The parameters of a page request. The success action repeats them next to the sections, as the
 * state doesn't record which page is being loaded.
 */
type Page = { categoryId: string; page: number; isRefresh: boolean };

/** Stores a loaded page. Appends its hot videos to the stored videos, or replaces the stored videos after a refresh. */
function addVideoPage(
  state: State,
  { sections, categoryId, page, isRefresh }: Page & { sections: OttSections },
) {
  // After a refresh, the stored entry is ignored. If pages 1 to 3 are stored and page 1 is
  // refreshed, only the videos of page 1 remain.
  const programme = (!isRefresh && state.ottVideoList.get(categoryId)) || emptyProgramme;
  const { sectionHighlight, sectionHot, sectionHotHeader } = sections;
  // `currentPage` moves only if the page has hot videos: if page 2 had some and page 3 is empty,
  // it stays 2. The header and the highlights also keep their stored values if the new page brings
  // none. Hot videos are added in the order of arrival, without a check for duplicates.
  return state.merge({
    fetching: false,
    error: null,
    ottVideoList: state.ottVideoList.set(categoryId, {
      ...programme,
      sectionHotHeader: sectionHotHeader || programme.sectionHotHeader,
      sectionHighlight: sectionHighlight.length ? sectionHighlight : programme.sectionHighlight,
      sectionHot: [...programme.sectionHot, ...sectionHot],
      currentPage: sectionHot.length ? page : programme.currentPage,
    }),
  });
}

/** The programmes with their videos, and the current live event. */
export const OttVideoList = defineSlice(
  { key: 'ott.videoList', initial: INITIAL_STATE, resetOn: 'nothing' },
  (on) => ({
    getOttCategoriesRequest: on(undefined, (state) =>
      state.merge({ fetchingCategory: true, error: null }),
    ),
    getOttCategoriesSuccess: on(
      (categories: readonly OttCategory[]) => ({ categories }),
      (state, { categories }) => state.merge({ categories, fetchingCategory: false, error: null }),
    ),

    getOttVideoListRequest: on(
      (categoryId: string, page: number, isRefresh: boolean): Page => ({
        categoryId,
        page,
        isRefresh,
      }),
      (state) => state.merge({ fetching: true, error: null }),
    ),
    getOttVideoListSuccess: on(
      (sections: OttSections, page: Page) => ({ ...page, sections }),
      addVideoPage,
    ),
    getOttVideoListFailure: on(
      (error: string) => ({ error }),
      (state, { error }) => state.merge({ fetching: false, error }),
    ),
    getOttVideoListMaintenance: on(
      (categoryId: string) => ({ categoryId }),
      (state, { categoryId }) =>
        state.merge({
          fetching: false,
          error: null,
          ottVideoList: state.ottVideoList.set(categoryId, {
            ...(state.ottVideoList.get(categoryId) ?? emptyProgramme),
            serverError: true,
          }),
        }),
    ),

    getLiveEventsRequest: on(undefined, (state) =>
      state.merge({ fetchingLiveEvent: true, error: null }),
    ),
    getLiveEventsSuccess: on(
      (events: readonly unknown[]) => ({ events }),
      (state, { events: [event = null] }) =>
        state.merge({ event, fetchingLiveEvent: false, error: null }),
    ),
    getLiveEventsFailure: on(
      (error: string) => ({ error }),
      (state, { error }) => state.merge({ fetchingLiveEvent: false, error }),
    ),
  }),
);

export const { Actions: OttVideoListActions } = OttVideoList;

declare module '@/Store/state' {
  // The property name must match the second part of the slice key `ott.videoList`.
  interface OttState {
    videoList: State;
  }
}
