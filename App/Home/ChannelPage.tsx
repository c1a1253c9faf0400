import { memo, type Ref } from 'react';
import { StyleSheet, View } from 'react-native';
import type { useAutoHiddenHeader } from '@/Components/Header/useAutoHiddenHeader';
import { NewsList, type NewsListHandle } from '@/Lists';
import { BottomTabRoutes } from '@/Navigation/route';
import { EmbeddedPage } from '@/Platform/embeddedPage';
import { useSelector } from '@/Store/hooks';
import { Metrics } from '@/Themes/Metrics';
import { listTypeOf } from './channelPages';
import type { HomeMenuItem } from './HomeMenuItem';

type Props = {
  channel: HomeMenuItem;
  isShown: boolean;
  /** Holds the list that is shown. */
  shownList: Ref<NewsListHandle>;
  scrollProps: ReturnType<typeof useAutoHiddenHeader>['scrollProps'];
};

/** The news of a channel, or the web page that it stands for. */
export const ChannelPage = memo(({ channel, isShown, shownList, scrollProps }: Props) => {
  const isSeen = useSelector(
    ({ navigation }) => isShown && navigation.currentRouteName === BottomTabRoutes.Home,
  );
  const { name, actionLink } = channel;
  const listType = listTypeOf(channel);
  if (listType === undefined) {
    return (
      <View style={styles.webPage}>
        {isShown && <EmbeddedPage uri={actionLink} title={name} style={styles.fill} />}
      </View>
    );
  }
  return (
    <NewsList
      ref={isShown ? shownList : undefined}
      listType={listType}
      categoryId={actionLink}
      categoryName={name}
      isActive={isSeen}
      header={roomForHeader}
      progressViewOffset={Metrics.vxHeaderHeight}
      scrollProps={scrollProps}
    />
  );
});

const styles = StyleSheet.create({
  fill: { flex: 1 },
  room: { height: Metrics.vxHeaderHeight },
  webPage: { flex: 1, paddingTop: Metrics.vxHeaderHeight },
});

const roomForHeader = <View style={styles.room} />;
