import { ScreenNames } from '@/Analytics/ScreenNames';
import { EmptyScreen } from '@/Components/EmptyScreen';
import { t } from '@/I18n/translator';
import type { Feature } from '@/Navigation/feature';
import { ArticleDetail } from './ArticleDetailRedux';
import { Comments } from './CommentRedux';
import { commentWorkers } from './CommentSagas';
import { CommentSheetSlice } from './CommentSheetRedux';
import { Report } from './ReportRedux';
import { reportWorkers } from './ReportSagas';
import { ReactionCounts, Reactions } from './reactions';

export const comments: Feature = {
  slices: [Comments, ArticleDetail, Report, CommentSheetSlice, Reactions, ReactionCounts],
  workers: [...commentWorkers, ...reportWorkers],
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
