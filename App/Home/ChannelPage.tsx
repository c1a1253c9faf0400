import { memo, type Ref, useDeferredValue, useImperativeHandle, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { isGuest as isGuestSelector } from '@/Account';
import type { useAutoHiddenHeader } from '@/Components/Header/useAutoHiddenHeader';
import { useOnChangeToTrue } from '@/Components/useOnChangeToTrue';
import { NewsList, type NewsListHandle, NewsListSkeleton } from '@/Lists';
import { BottomTabRoutes, isBottomTabRoute } from '@/Navigation/route';
import { ListType } from '@/News';
import { newsHeaderSpacerProps } from '@/Search';
import { useSelector } from '@/Store/hooks';
import { Metrics } from '@/Themes/Metrics';
import { ChannelWebPage } from './ChannelWebPage';
import { getChannelListType } from './channelPages';
import type { HomeMenuItem } from './HomeMenuItem';
import { useFeatureIntroAlert } from './useFeatureIntroAlert';

type Props = {
  channel: HomeMenuItem;
  isSelected: boolean;
  /** The handle of the selected list or web page. The parent uses the handle to scroll and refresh. */
  selectedListRef: Ref<NewsListHandle>;
  scrollProps: ReturnType<typeof useAutoHiddenHeader>['scrollProps'];
};

/** The news list or web page of a channel. A list first renders when the user selects its channel. */
export const ChannelPage = memo(({ channel, isSelected, selectedListRef, scrollProps }: Props) => {
  const [isVisited, setIsVisited] = useState(isSelected);
  if (isSelected && !isVisited) setIsVisited(true);
  // Whether this page is visible. The value is deferred, so that a screen that covers the list renders first.
  const isFocused = useDeferredValue(
    useSelector(
      ({ navigation, startup }) =>
        isSelected &&
        navigation.currentRouteName === BottomTabRoutes.Home &&
        !startup.get('isOpenAppFromPush'),
    ),
  );
  // Don't defer `hasLeft`: it would stay false if the user returned quickly, and the list would not reload.
  const hasLeft = useSelector(
    ({ navigation: { currentRouteName: name } }) =>
      !isSelected || (name !== BottomTabRoutes.Home && isBottomTabRoute(name ?? '')),
  );

  const { name, actionLink } = channel;
  const listType = getChannelListType(channel);
  useFeatureIntroAlert(listType === ListType.RECOMMEND, isFocused);
  if (listType === undefined) {
    return (
      <View style={styles.belowHeader}>
        {isSelected && <WebChannel ref={selectedListRef} url={actionLink} isFocused={isFocused} />}
      </View>
    );
  }
  if (!isVisited) return <PageSkeleton listType={listType} />;
  return (
    <NewsList
      ref={isSelected ? selectedListRef : undefined}
      listType={listType}
      categoryId={actionLink}
      categoryName={name}
      isActive={isFocused && !hasLeft}
      {...newsHeaderSpacerProps}
      // Only the selected list hides the header. The previous list may still be scrolling after a channel change.
      scrollProps={isSelected ? scrollProps : undefined}
    />
  );
});

type WebChannelProps = { ref: Ref<NewsListHandle>; url: string; isFocused: boolean };

/** The web page of a channel. If the page becomes outdated, it reloads when the user returns to it. */
function WebChannel({ ref, url, isFocused }: WebChannelProps) {
  const isGuest = useSelector(isGuestSelector);
  const shouldReload = useSelector((state) => state.userSetting.startToReload);
  const isConnected = useSelector((state) => state.networkState.isConnected);
  const [isStale, setIsStale] = useState(false);
  const [reloadCount, setReloadCount] = useState(0);
  const reload = () => {
    setIsStale(false);
    setReloadCount((count) => count + 1);
  };
  useOnChangeToTrue(shouldReload, () => setIsStale(true));
  // Reload the channel's URL instead of only scrolling up. iOS users have no other way back from a linked page.
  const scrollToTopAndRefresh = () => isFocused && isConnected && reload();
  useImperativeHandle(ref, () => ({ scrollToTopAndRefresh }));
  // Reload an outdated page only while it is focused. In browsers, a reload would close a screen that covers the page.
  useOnChangeToTrue(isStale && isFocused && isConnected, reload);
  // Reload after a sign-out, as the page must not show data of the previous user.
  useOnChangeToTrue(isGuest, reload);
  return (
    <ChannelWebPage
      key={reloadCount}
      url={url}
      bottom={Metrics.tabBarHeightWithSafeArea}
      showBackButton
      style={styles.webPage}
    />
  );
}

/** The placeholder for a list that has not been rendered yet. */
const PageSkeleton = ({ listType }: { listType: string }) => (
  <View style={styles.belowHeader}>
    <NewsListSkeleton listType={listType} />
  </View>
);

const styles = StyleSheet.create({
  belowHeader: { flex: 1, paddingTop: Metrics.vxHeaderHeight },
  webPage: { flex: 1 },
});
