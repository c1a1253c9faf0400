import { Map } from 'immutable';
import { fields, list, optional, type Parser, text } from '@/Backend/parsers';
import { parseVideoRecord, type VideoRecord } from '@/Player';
import { defineRecord } from '@/Store/record';
import { defineSlice } from '@/Store/slice';

const noText = optional(text, '');

export const parseOttCategory = fields({
  code: text,
  title: noText,
  color: noText,
  sectionHotHeader: noText,
  sectionCommentHeader: noText,
  sectionRecommendationHeader: noText,
});
export type OttCategory = Parser.Output<typeof parseOttCategory>;

const parseVideos = optional(list(parseVideoRecord), [] as VideoRecord[]);

export const parseOttSections = fields({
  sectionHighlight: parseVideos,
  sectionHot: parseVideos,
  sectionHotHeader: noText,
});
type OttSections = Parser.Output<typeof parseOttSections>;

const emptyProgramme = {
  sectionHighlight: [] as readonly VideoRecord[],
  sectionHot: [] as readonly VideoRecord[],
  sectionHotHeader: '',
  /** The last page that brought hot videos. */
  currentPage: 0,
  /** The service was down when the programme was asked for. */
  serverError: false,
};

const OttVideoListRecord = defineRecord('OttVideoListRecord', {
  fetching: false,
  fetchingCategory: false,
  fetchingLiveEvent: false,
  error: null as string | null,
  categories: [] as readonly OttCategory[],
  ottVideoList: Map<string, typeof emptyProgramme>(),
  /** The current live event, as the service describes it. */
  event: null as unknown,
});

const INITIAL_STATE = OttVideoListRecord();
type State = typeof INITIAL_STATE;

type Page = { categoryId: string; page: number; isRefresh: boolean };

/** Hot videos pile up page by page, until a refresh; of the rest the latest stands. */
function addPage(
  state: State,
  { sections, categoryId, page, isRefresh }: Page & { sections: OttSections },
) {
  const held = (!isRefresh && state.ottVideoList.get(categoryId)) || emptyProgramme;
  const { sectionHighlight, sectionHot, sectionHotHeader } = sections;
  return state.merge({
    fetching: false,
    error: null,
    ottVideoList: state.ottVideoList.set(categoryId, {
      ...held,
      sectionHotHeader: sectionHotHeader || held.sectionHotHeader,
      sectionHighlight: sectionHighlight.length ? sectionHighlight : held.sectionHighlight,
      sectionHot: [...held.sectionHot, ...sectionHot],
      currentPage: sectionHot.length ? page : held.currentPage,
    }),
  });
}

/** The programmes, what each has to show, and the live event of the moment. */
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
      addPage,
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
  interface OttState {
    videoList: State;
  }
}
