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
import { listTypeOf } from './channelPages';
import type { HomeMenuItem } from './HomeMenuItem';
import { useFeatureIntro } from './useFeatureIntro';

type Props = {
  channel: HomeMenuItem;
  isShown: boolean;
  /** Holds the list or the web page that is shown. */
  shownList: Ref<NewsListHandle>;
  scrollProps: ReturnType<typeof useAutoHiddenHeader>['scrollProps'];
};

/** The news of a channel, or the web page that it stands for. Both are built when the reader first comes. */
export const ChannelPage = memo(({ channel, isShown, shownList, scrollProps }: Props) => {
  const [isVisited, setIsVisited] = useState(isShown);
  if (isShown && !isVisited) setIsVisited(true);
  // A screen that opens over the list comes first, also while the push for it still starts the app.
  const isSeen = useDeferredValue(
    useSelector(
      ({ navigation, startup }) =>
        isShown &&
        navigation.currentRouteName === BottomTabRoutes.Home &&
        !startup.get('isOpenAppFromPush'),
    ),
  );
  // Who leaves for another tab or channel finds the newest, however soon he is back.
  const isLeft = useSelector(
    ({ navigation: { currentRouteName: name } }) =>
      !isShown || (name !== BottomTabRoutes.Home && isBottomTabRoute(name ?? '')),
  );

  const { name, actionLink } = channel;
  const listType = listTypeOf(channel);
  useFeatureIntro(listType === ListType.RECOMMEND, isSeen);
  if (listType === undefined) {
    return (
      <View style={styles.belowHeader}>
        {isShown && <WebChannel ref={shownList} url={actionLink} isSeen={isSeen} />}
      </View>
    );
  }
  if (!isVisited) return <PageToCome listType={listType} />;
  return (
    <NewsList
      ref={isShown ? shownList : undefined}
      listType={listType}
      categoryId={actionLink}
      categoryName={name}
      isActive={isSeen && !isLeft}
      {...newsHeaderSpacerProps}
      // A list that still rolls out when another channel comes must not hide the header again.
      scrollProps={isShown ? scrollProps : undefined}
    />
  );
});

type WebChannelProps = { ref: Ref<NewsListHandle>; url: string; isSeen: boolean };

/** The page begins anew as lists do. Below another screen it must not: in browsers that one would close. */
function WebChannel({ ref, url, isSeen }: WebChannelProps) {
  const isGuest = useSelector(isGuestSelector);
  const hasBeenAway = useSelector((state) => state.userSetting.startToReload);
  const isConnected = useSelector((state) => state.networkState.isConnected);
  const [isStale, setIsStale] = useState(false);
  const [beginnings, setBeginnings] = useState(0);
  const beginAnew = () => {
    setIsStale(false);
    setBeginnings((before) => before + 1);
  };
  useOnChangeToTrue(hasBeenAway, () => setIsStale(true));
  // On an iPhone there is no other way back from what he has opened in the page.
  const scrollToTopAndRefresh = () => isSeen && isConnected && beginAnew();
  useImperativeHandle(ref, () => ({ scrollToTopAndRefresh }));
  // Without a network the old page is better than none.
  useOnChangeToTrue(isStale && isSeen && isConnected, beginAnew);
  // What the page has learnt of its reader goes when he signs out.
  useOnChangeToTrue(isGuest, beginAnew);
  return (
    <ChannelWebPage
      key={beginnings}
      url={url}
      bottom={Metrics.tabBarHeightWithSafeArea}
      showBackButton
      style={styles.webPage}
    />
  );
}

/** Stands in the place of a list that is not built yet. */
const PageToCome = ({ listType }: { listType: string }) => (
  <View style={styles.belowHeader}>
    <NewsListSkeleton listType={listType} />
  </View>
);

const styles = StyleSheet.create({
  belowHeader: { flex: 1, paddingTop: Metrics.vxHeaderHeight },
  webPage: { flex: 1 },
});
