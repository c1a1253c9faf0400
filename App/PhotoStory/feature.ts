import { EmptyScreen } from '@/Components/EmptyScreen';
import { t } from '@/I18n/translator';
import type { Feature } from '@/Navigation/feature';

export const photoStory: Feature = {
  slices: [],
  workers: [],
  routes: {
    tabs: {
      Tabbar2: {
        screen: () => EmptyScreen,
        button: { name: 'issue', label: () => t('issue'), pressAction: 'TapIssue' },
      },
    },
    main: {
      ArticleDetailPhotoStoryV2: { screen: () => EmptyScreen },
      Issue: { screen: () => EmptyScreen },
      IssueDetail: { screen: () => EmptyScreen },
      IssueMore: { screen: () => EmptyScreen },
      PhotoStory: { screen: () => EmptyScreen },
      PhotoStoryForIssue: { screen: () => EmptyScreen },
      PhotoStoryV2: { screen: () => EmptyScreen },
    },
  },
};
