/*
 * Keeps the list of reasons for reporting a comment, and defines the actions that load it and send
 * a report. The list is stored on the device, so reasons from an earlier run are available before
 * a new request succeeds. The two request actions have no reducer and leave this state unchanged;
 * the sagas respond to them.
 */
import { fields, id, list, text } from '@/Backend/parsers';
import { defineRecord } from '@/Store/record';
import { defineSlice } from '@/Store/slice';
import type { ReportCommentType } from './CommentBarState';
import type { CommentTarget } from './CommentRenderObject';
import type { Draft } from './DraftRedux';

const ReportStateRecord = defineRecord('ReportStateRecord', {
  /** The reasons for a report, in the order of the API. */
  reportCommentTypes: [] as readonly ReportCommentType[],
});

const INITIAL_STATE = ReportStateRecord();

export const Report = defineSlice(
  {
    key: 'report',
    initial: INITIAL_STATE,
    stored: {
      // Stored data is parsed again when read, so each reason has the `id` and `title` that the
      // rest of the code expects.
      read: (state) => state.update('reportCommentTypes', list(fields({ id, title: text }))),
    },
    resetOn: 'nothing',
  },
  (on) => ({
    getReportCommentTypesRequest: on(),
    getReportCommentTypesSuccess: on(
      (reportCommentTypes: readonly ReportCommentType[]) => ({ reportCommentTypes }),
      (state, { reportCommentTypes }) => state.merge({ reportCommentTypes }),
    ),
    reportCommentRequest: on(
      (comment: CommentTarget, reportCommentType: ReportCommentType, draft: Draft) => ({
        comment,
        reportCommentType,
        draft,
      }),
    ),
  }),
);

export const { Actions: ReportActions } = Report;

declare module '@/Store/state' {
  interface StoreState {
    report: typeof INITIAL_STATE;
  }
}
