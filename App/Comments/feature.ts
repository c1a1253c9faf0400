import { ScreenNames } from '@/Analytics/ScreenNames';
import { EmptyScreen } from '@/Components/EmptyScreen';
import { t } from '@/I18n/translator';
import type { Feature } from '@/Navigation/feature';
import { ReactionCounts, Reactions } from './reactions';

export const comments: Feature = {
  slices: [Reactions, ReactionCounts],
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
