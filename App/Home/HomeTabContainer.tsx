import { useCallback, useEffect, useEffectEvent, useRef } from 'react';
import { ChannelSplashAd } from '@/Ads/ChannelSplashAd';
import { Tracker } from '@/Analytics/Tracker';
import { HotCommentInput } from '@/Comments';
import { useAutoHiddenHeader } from '@/Components/Header/useAutoHiddenHeader';
import { Pager } from '@/Components/Pager/Pager';
import type { PagerHandle } from '@/Components/Pager/usePages';
import type { NewsListHandle } from '@/Lists';
import { ListType } from '@/News';
import { NewsTab } from '@/Search';
import { Metrics } from '@/Themes/Metrics';
import { ChannelBar } from './ChannelBar';
import { ChannelPage } from './ChannelPage';
import { hasPage, listTypeOf, pageKeyOf } from './channelPages';
import { trackChannelView } from './channelTracking';
import type { HomeMenuItem } from './HomeMenuItem';
import { useAdChannel } from './useAdChannel';
import { useChannels } from './useChannels';

/** The first tab: the news, with a page for each channel. */
export function HomeTabContainer() {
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
    <>
      <NewsTab
        header={header}
        bar={{
          element: <ChannelBar channels={channels} active={shown} onPress={press} />,
          height: Metrics.menuBarTabHeight,
        }}
        below={
          shown &&
          listTypeOf(shown) === ListType.RECOMMEND && (
            <HotCommentInput bottom={Metrics.tabBarHeightWithSafeArea} />
          )
        }
      >
        <Pager
          ref={pager}
          count={pages.length}
          initialPage={shown && pages.indexOf(shown)}
          offscreenPageLimit={1}
          // The film of the channel that was left has to say that it stops.
          visitedPageLimit={1}
          getPageKey={(page) => (pages[page] ? pageKeyOf(pages[page]) : '')}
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
      </NewsTab>
      <ChannelSplashAd
        channel={
          adChannel ? { channelId: adChannel.actionLink, channelName: adChannel.name } : null
        }
      />
    </>
  );
}
