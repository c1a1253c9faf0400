import { ScreenNames } from '@/Analytics/ScreenNames';
import { EVT_ACTION } from '@/Analytics/trackingTables';
import { ArticleActions } from '@/Article';
import { EmptyScreen } from '@/Components/EmptyScreen';
import { t } from '@/I18n/translator';
import { listKinds } from '@/Lists';
import type { Feature } from '@/Navigation/feature';
import { ListType } from '@/News';
import { call } from '@/Store/effects';
import { every } from '@/Store/worker';
import { ArticlePicturesScreen } from './ArticlePicturesScreen';
import { issueBlocks, moreOfIssue } from './issueLists';
import { PhotoStoryScreen } from './PhotoStoryScreen';
import { loadZoom } from './Viewer/Zoomable';

listKinds.add(ListType.ISSUE_BLOCK, issueBlocks);
listKinds.add(ListType.ISSUE_MORE, moreOfIssue);

export const photoStory: Feature = {
  // A picture of the article may be tapped soon.
  workers: [every(ArticleActions.articleSuccess, () => call(loadZoom))],
  routes: {
    tabs: {
      Tabbar2: {
        screen: () => EmptyScreen,
        screenName: ScreenNames.ISSUE,
        button: { name: 'issue', label: () => t('issue'), pressAction: EVT_ACTION.Tap_Issue },
      },
    },
    main: {
      ArticleDetailPhotoStoryV2: {
        screen: () => ArticlePicturesScreen,
        options: { headerShown: false },
      },
      Issue: {
        screen: () => EmptyScreen,
        screenName: ScreenNames.ISSUE,
        options: () => ({ title: t('issue') }),
      },
      IssueDetail: { screen: () => EmptyScreen, options: ({ title }) => ({ title }) },
      IssueMore: {
        screen: () => EmptyScreen,
        options: ({ title = t('relatedArticles') }) => ({ title }),
      },
      PhotoStory: { screen: () => EmptyScreen, options: () => ({ title: t('gallery') }) },
      PhotoStoryForIssue: { screen: () => EmptyScreen, options: () => ({ title: t('gallery') }) },
      PhotoStoryV2: { screen: () => PhotoStoryScreen, options: { headerShown: false } },
    },
  },
};
