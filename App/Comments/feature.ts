/*
 * Importing this module registers the hot comment carousel and the ranking list, and then exports
 * one feature object with the slices, sagas and route for comments. Both registrations run at
 * module load, so they are in place before any importer can read the exported object.
 */
import { ScreenNames } from '@/Analytics/ScreenNames';
import { t } from '@/I18n/translator';
import { carousels, listKinds } from '@/Lists';
import type { Feature } from '@/Navigation/feature';
import { ListType } from '@/News';
import { ArticleDetail } from './ArticleDetailRedux';
import { Comments } from './CommentRedux';
import { commentSagas } from './CommentSagas';
import { CommentSheetSlice } from './CommentSheetRedux';
import { Drafts } from './DraftRedux';
import { HotCommentCarousel } from './hot/HotCommentCarousel';
import { HotCommentActions, HotComments } from './hot/HotCommentRedux';
import { hotCommentSagas } from './hot/HotCommentSagas';
import { hotCommentList } from './hot/hotCommentList';
import { Report } from './ReportRedux';
import { reportSagas } from './ReportSagas';
import { ReactionCounts, Reactions } from './reactions';

carousels.add('hotComment', {
  component: HotCommentCarousel,
  // Tests the same array that the carousel renders, so the two agree: with no entries this is
  // false, and the component returns null.
  hasContent: ({ hotComment }) => hotComment.promotionEntrances.length > 0,
  request: HotCommentActions.getHotCommentRequest,
});

listKinds.add(ListType.VX_HOT_COMMENT, hotCommentList);

export const comments: Feature = {
  slices: [
    Comments,
    ArticleDetail,
    CommentSheetSlice,
    HotComments,
    ReactionCounts,
    Reactions,
    Report,
    Drafts,
  ],
  sagas: [...commentSagas, ...hotCommentSagas, ...reportSagas],
  routes: {
    main: {
      HotCommentListScreen: {
        screenName: ScreenNames.HOT_COMMENT_LIST,
        // Being a function, it looks up the title when the options are requested and not once at
        // module load.
        options: () => ({ title: t('hotCommentListScreen') }),
      },
    },
  },
};
