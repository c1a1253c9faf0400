import { useCallback, useEffect, useEffectEvent, useRef } from 'react';
import { Animated, View } from 'react-native';
import { ChannelSplashAd } from '@/Ads/ChannelSplashAd';
import { Tracker } from '@/Analytics/Tracker';
import { HotCommentInput } from '@/Comments';
import { LowerShadow } from '@/Components/Header/Shadows';
import { useAutoHiddenHeader } from '@/Components/Header/useAutoHiddenHeader';
import { Pager } from '@/Components/Pager/Pager';
import type { PagerHandle } from '@/Components/Pager/usePages';
import { ToastContainer } from '@/Components/Toasts/ToastContainer';
import type { NewsListHandle } from '@/Lists';
import { ListType } from '@/News';
import { Metrics } from '@/Themes/Metrics';
import { StyleFactory } from '@/Themes/StyleFactory';
import { useThemeStyle } from '@/Themes/ThemeContext';
import { ChannelBar } from './ChannelBar';
import { ChannelPage, PageToCome } from './ChannelPage';
import { hasPage, listTypeOf, pageKeyOf } from './channelPages';
import { trackChannelView } from './channelViews';
import { HomeHeader } from './HomeHeader';
import type { HomeMenuItem } from './HomeMenuItem';
import { useAdChannel } from './useAdChannel';
import { useChannels } from './useChannels';

/** The first tab: the news, with a page for each channel. */
export function HomeTabContainer() {
  const style = useThemeStyle(styles);
  const pager = useRef<PagerHandle>(null);
  const shownList = useRef<NewsListHandle>(null);
  const { channels, pages, shown, choose, onChange } = useChannels(pager, shownList);
  const { adChannel, askForAd } = useAdChannel(pages);
  const header = useAutoHiddenHeader(Metrics.vxHeaderHeight);

  const press = useCallback(
    (channel: HomeMenuItem) => {
      choose(channel);
      if (hasPage(channel)) askForAd(channel);
    },
    [choose, askForAd],
  );

  const arrive = useEffectEvent(() => {
    header.resetBarsPosition();
    if (shown?.name) trackChannelView(shown.name);
  });
  const shownPage = shown && pageKeyOf(shown);
  useEffect(() => {
    if (shownPage) arrive();
  }, [shownPage]);
  useEffect(() => Tracker.dispatchEvents(), []);

  return (
    <View style={style.screen}>
      <Animated.View style={[style.bars, header.slide]}>
        <Animated.View style={header.fade}>
          <HomeHeader />
        </Animated.View>
        <ChannelBar channels={channels} active={shown} onPress={press} />
        <View style={style.shadow}>
          <LowerShadow />
        </View>
      </Animated.View>
      <View style={style.pages}>
        {pages.length === 0 ? (
          <PageToCome listType={ListType.RECOMMEND} />
        ) : (
          <Pager
            ref={pager}
            count={pages.length}
            initialPage={shown && pages.indexOf(shown)}
            neighbours={1}
            keepsVisited
            keyOf={(page) => (pages[page] ? pageKeyOf(pages[page]) : '')}
            renderPage={(page, selected) =>
              pages[page] && (
                <ChannelPage
                  channel={pages[page]}
                  isShown={page === selected}
                  shownList={shownList}
                  scrollProps={header.scrollProps}
                />
              )
            }
            onChange={onChange}
          />
        )}
        <ToastContainer />
      </View>
      {shown && listTypeOf(shown) === ListType.RECOMMEND && <HotCommentInput bottom={roomBelow} />}
      <ChannelSplashAd
        channel={
          adChannel ? { channelId: adChannel.actionLink, channelName: adChannel.name } : null
        }
      />
    </View>
  );
}

const roomBelow = Metrics.tabBarHeight + Metrics.bottomSafeAreaPadding;
const top = Metrics.statusBarHeight + Metrics.topSafeAreaPadding;

const styles = StyleFactory.createStyle(({ colors }) => ({
  screen: { flex: 1, paddingBottom: roomBelow, backgroundColor: colors.background },
  pages: {
    flex: 1,
    // What the bars always cover. The lists leave room for the header, which can hide.
    marginTop: top + Metrics.menuBarTabHeight,
  },
  bars: {
    position: 'absolute',
    top: 0,
    left: 0,
    right: 0,
    // Drawn over the news, though a keyboard or a screen reader comes here first.
    zIndex: 1,
    // Shows behind the phone's status bar when the header is hidden.
    backgroundColor: colors.foreground,
  },
  // Falls on the news.
  shadow: { position: 'absolute', top: '100%' },
}));
