import { ScreenNames } from '@/Analytics/ScreenNames';
import { EVT_ACTION } from '@/Analytics/trackingTables';
import { ArticleActions } from '@/Article';
import { t } from '@/I18n/translator';
import { listKinds } from '@/Lists';
import type { Feature } from '@/Navigation/feature';
import { ListType } from '@/News';
import { call } from '@/Store/effects';
import { every } from '@/Store/worker';
import { ArticlePicturesScreen } from './ArticlePicturesScreen';
import { IssueDetailScreen } from './Issue/IssueDetailScreen';
import { IssueMoreScreen } from './Issue/IssueMoreScreen';
import { IssuePicturesScreen } from './Issue/IssuePicturesScreen';
import { IssueActions, IssueSlice } from './Issue/IssueRedux';
import { issueWorkers } from './Issue/IssueSagas';
import { IssueTabContainer } from './Issue/IssueTabContainer';
import { issueScreenNames } from './Issue/IssueTracking';
import { issueBlocks, moreOfIssue } from './Issue/issueLists';
import { OldPhotoStoryScreen } from './OldPhotoStoryScreen';
import { PhotoStoryScreen } from './PhotoStoryScreen';
import { loadZoom } from './Viewer/Zoomable';

listKinds.add(ListType.ISSUE_BLOCK, issueBlocks);
listKinds.add(ListType.ISSUE_MORE, moreOfIssue);

export const photoStory: Feature = {
  slices: [IssueSlice],
  workers: [
    ...issueWorkers,
    // A picture of the article or of the issue may be tapped soon.
    every(ArticleActions.articleSuccess, () => call(loadZoom)),
    every(IssueActions.issueSuccess, () => call(loadZoom)),
  ],
  routes: {
    tabs: {
      Tabbar2: {
        screen: () => IssueTabContainer,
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
        screen: () => IssueTabContainer,
        screenName: ScreenNames.ISSUE,
        options: () => ({ title: t('issue') }),
      },
      IssueDetail: {
        screen: () => IssueDetailScreen,
        screenName: (key) => issueScreenNames.get(key) ?? null,
      },
      IssueMore: { screen: () => IssueMoreScreen },
      PhotoStory: { screen: () => OldPhotoStoryScreen, options: { headerShown: false } },
      PhotoStoryForIssue: { screen: () => IssuePicturesScreen, options: { headerShown: false } },
      PhotoStoryV2: { screen: () => PhotoStoryScreen, options: { headerShown: false } },
    },
  },
};
