/*
 * Describes the photo stories and issues to the app as one `Feature`: a store slice, sagas, a tab
 * and the screens of the main navigator. Importing the module also has a side effect, as it
 * registers two kinds of lists.
 */
import { ScreenNames } from '@/Analytics/ScreenNames';
import { EVT_ACTION } from '@/Analytics/trackingTables';
import { t } from '@/I18n/translator';
import { listKinds } from '@/Lists';
import type { Feature } from '@/Navigation/feature';
import { ListType } from '@/News';
import { getIosStatusBarOptions } from '@/Platform/Display/statusBar';
import { IssueSlice } from './Issue/IssueRedux';
import { issueSagas } from './Issue/IssueSagas';
import { issueScreenNames } from './Issue/IssueTracking';
import { issueArticles, issueBlockArticles } from './Issue/issueLists';

// Runs on import, so these list types are known to `listKinds` once this module has been loaded.
listKinds.add(ListType.ISSUE_BLOCK, issueArticles);
listKinds.add(ListType.ISSUE_MORE, issueBlockArticles);

const fullScreenOptions = {
  headerShown: false,
  ...getIosStatusBarOptions({ statusBarHidden: true }),
};

export const photoStory: Feature = {
  slices: [IssueSlice],
  sagas: issueSagas,
  routes: {
    tabs: {
      Tabbar2: {
        screenName: ScreenNames.ISSUE,
        button: { name: 'issue', label: () => t('issue'), pressAction: EVT_ACTION.Tap_Issue },
      },
    },
    main: {
      ArticleDetailPhotoStoryV2: { options: fullScreenOptions },
      Issue: {
        screenName: ScreenNames.ISSUE,
        // A function delays `t` until the options are requested, instead of fixing the title when
        // the module loads.
        options: () => ({ title: t('issue') }),
      },
      IssueDetail: {
        // Gives null for a key that has no name in the map.
        screenName: (key) => issueScreenNames.get(key) ?? null,
      },
      IssueMore: {},
      PhotoStory: { options: fullScreenOptions },
      PhotoStoryForIssue: { options: fullScreenOptions },
      PhotoStoryV2: { options: fullScreenOptions },
    },
  },
};
