import { ScreenNames } from '@/Analytics/ScreenNames';
import { EmptyScreen } from '@/Components/EmptyScreen';
import { t } from '@/I18n/translator';
import { carousels } from '@/Lists';
import type { Feature } from '@/Navigation/feature';
import { ArticleDetail } from './ArticleDetailRedux';
import { Comments } from './CommentRedux';
import { commentWorkers } from './CommentSagas';
import { CommentSheetSlice } from './CommentSheetRedux';
import { HotCommentCarousel } from './hot/HotCommentCarousel';
import { HotCommentActions, HotComments } from './hot/HotCommentRedux';
import { hotCommentWorkers } from './hot/HotCommentSagas';
import { Report } from './ReportRedux';
import { reportWorkers } from './ReportSagas';

carousels.add('hotComment', {
  component: HotCommentCarousel,
  hasContent: ({ hotComment }) => hotComment.promotionEntrances.length > 0,
  request: HotCommentActions.getHotCommentRequest,
});

export const comments: Feature = {
  slices: [Comments, ArticleDetail, CommentSheetSlice, HotComments, Report],
  workers: [...commentWorkers, ...hotCommentWorkers, ...reportWorkers],
  routes: {
    main: {
      HotCommentListScreen: {
        screen: () => EmptyScreen,
        screenName: ScreenNames.HOT_COMMENT_LIST,
        options: () => ({ title: t('hotCommentListScreen') }),
      },
    },
  },
};
