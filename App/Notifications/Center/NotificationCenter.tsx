/*
 * Builds the notification screen from the tabs in the app config. With fewer than two tabs it
 * shows a single list without a tab bar; otherwise `Tabs` puts the bar above a pager. A press in
 * the bar moves the pager through `pagerRef`, and the pager's `onChange` then updates `activeTab`,
 * which highlights the tab. The route's parameters choose the tab to start with.
 */
import { type ReactNode, useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { getSsoAccountId } from '@/Account';
import { Tracker } from '@/Analytics/Tracker';
import { toGaPiwikData } from '@/Analytics/toGaPiwikData';
import { EVT_ACTION, EVT_CATEGORY } from '@/Analytics/trackingTables';
import { notiCenterTabsSelector } from '@/Backend/AppConfigSelectors';
import { Pager } from '@/Components/Pager/Pager';
import type { PagerHandle } from '@/Components/Pager/usePagerState';
import { useScreen } from '@/Navigation/useNavigation';
import { useSelector, useStore } from '@/Store/hooks';
import { Colors } from '@/Themes/Colors';
import { getFeedNameOrDefault, unseenTabLabelsSelector } from './FeedBasedNotificationSelectors';
import { NotificationCenterTabBar } from './NotificationCenterTabBar';
import { NotificationCenterTracking } from './NotificationCenterTracking';
import { NotificationFeedList } from './NotificationFeedList';

type Tab = { feed: string; label: string };

/** The member's notifications, with a tab for each feed in the app config. */
export function NotificationCenter() {
  const tabs = useSelector(notiCenterTabsSelector);
  // Tracking counts tabs from 1, so the tab at index 0 gets position 1. Without a configured tab
  // the position is null and the list shows the default feed.
  const renderTab = (tab: Tab | undefined, index: number) => (
    <NotificationFeedList
      key={tab?.feed}
      feed={getFeedNameOrDefault(tab)}
      tabLabel={tab?.label}
      tabIndexForTracking={tab ? index + 1 : null}
    />
  );
  const { params } = useScreen<'NotificationCenter'>();
  // `findIndex` returns -1 if no label matches or the link names no tab, and `Math.max` turns that
  // into 0, the first tab.
  const targetTab = Math.max(
    0,
    tabs.findIndex(({ label }) => label === params?.targetMenuItem),
  );
  // With no tabs, `tabs[0]` is undefined, which `renderTab` accepts. This return must stay below
  // the hooks, because React needs them to run in the same order on each render.
  if (tabs.length < 2) return renderTab(tabs[0], 0);
  return (
    <Tabs
      // Remount `Tabs` if a link or the app config selects another tab, because `Tabs` reads `firstTab` only on mount.
      key={`${params?.timestamp} ${targetTab}`}
      tabs={tabs}
      firstTab={targetTab}
      renderTab={renderTab}
    />
  );
}

type TabsProps = {
  /**
   * The zero-based index of the tab to start with. It initializes both the highlighted tab and the
   * pager's page, so the two agree from the start.
   */
  firstTab: number;
  tabs: readonly Tab[];
  renderTab: (tab: Tab | undefined, at: number) => ReactNode;
};

function Tabs({ tabs, firstTab, renderTab }: TabsProps) {
  // The click handler reads the state at the moment of the click, so changes to `auth` or `app`
  // don't rerender the tabs.
  const { getState } = useStore();
  const [activeTab, setActiveTab] = useState(firstTab);
  // The selector builds a new array on each run. Comparing the labels instead of the references
  // avoids a rerender when the same tabs still have unseen notifications.
  const unseenTabLabels = useSelector(unseenTabLabelsSelector, areLabelsEqual);
  const pagerRef = useRef<PagerHandle>(null);

  // Both arguments are zero-based, and this `activeTab` hides the state variable of the same name.
  // It is the tab that the user leaves.
  const trackTabClick = (activeTab: number, nextTab: number) => {
    const { auth, app } = getState();
    const payload = NotificationCenterTracking.payloadForTabClick({
      tabs,
      accountId: getSsoAccountId(auth),
      bucketId: app.bucketId,
      activeTab,
      nextTab,
    });
    Tracker.trackEvent(
      EVT_CATEGORY.NOTIFICATION_CENTER,
      EVT_ACTION.NOTIFICATION_CENTER_CLICK_TAB,
      toGaPiwikData(payload),
    );
  };
  return (
    <View style={styles.screen}>
      <NotificationCenterTabBar
        tabs={tabs.map(({ label }) => label)}
        activeTab={activeTab}
        unseenTabLabels={unseenTabLabels}
        goToPage={(tab) => pagerRef.current?.goTo(tab)}
        trackTabClick={trackTabClick}
      />
      <Pager
        ref={pagerRef}
        count={tabs.length}
        initialPage={firstTab}
        scrollEnabled={false}
        visitedPageLimit={tabs.length}
        renderPage={(page) => renderTab(tabs[page], page)}
        onChange={setActiveTab}
      />
    </View>
  );
}

const areLabelsEqual = (labels: readonly string[], otherLabels: readonly string[]) =>
  labels.join() === otherLabels.join();

const styles = StyleSheet.create({ screen: { flex: 1, backgroundColor: Colors.grey700 } });
