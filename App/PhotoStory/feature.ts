import { ScreenNames } from '@/Analytics/ScreenNames';
import { EVT_ACTION } from '@/Analytics/trackingTables';
import { ArticleActions } from '@/Article';
import { t } from '@/I18n/translator';
import { listKinds } from '@/Lists';
import type { Feature } from '@/Navigation/feature';
import { ListType } from '@/News';
import { statusBarOptions } from '@/Platform/statusBar';
import { call } from '@/Store/effects';
import { every } from '@/Store/worker';
import { IssueActions, IssueSlice } from './Issue/IssueRedux';
import { issueWorkers } from './Issue/IssueSagas';
import { issueScreenNames } from './Issue/IssueTracking';
import { issueBlocks, moreOfIssue } from './Issue/issueLists';
import { loadZoom } from './Viewer/Zoomable';

listKinds.add(ListType.ISSUE_BLOCK, issueBlocks);
listKinds.add(ListType.ISSUE_MORE, moreOfIssue);

const wholeScreen = { headerShown: false, ...statusBarOptions({ statusBarHidden: true }) };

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
        screenName: ScreenNames.ISSUE,
        button: { name: 'issue', label: () => t('issue'), pressAction: EVT_ACTION.Tap_Issue },
      },
    },
    main: {
      ArticleDetailPhotoStoryV2: { options: wholeScreen },
      Issue: {
        screenName: ScreenNames.ISSUE,
        options: () => ({ title: t('issue') }),
      },
      IssueDetail: {
        screenName: (key) => issueScreenNames.get(key) ?? null,
      },
      IssueMore: {},
      PhotoStory: { options: wholeScreen },
      PhotoStoryForIssue: { options: wholeScreen },
      PhotoStoryV2: { options: wholeScreen },
    },
  },
};
