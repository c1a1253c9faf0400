/*
 * Connects the channel bar, the pager and the splash ad of the Home tab. `useChannelSelection`
 * owns the selected channel and gets refs to the pager and to the selected list; taps in the bar
 * enter through `pressChannel` and swipes through `onPageChange`. A change of the selected channel
 * then resets the header and tracks a view. `channels` feeds the bar and `pages` the pager, so
 * their indexes can differ.
 */
import { useCallback, useEffect, useEffectEvent, useRef } from 'react';
import { ChannelSplashAd } from '@/Ads/ChannelSplashAd';
import { Tracker } from '@/Analytics/Tracker';
import { HotCommentInput } from '@/Comments';
import { useAutoHiddenHeader } from '@/Components/Header/useAutoHiddenHeader';
import { Pager } from '@/Components/Pager/Pager';
import type { PagerHandle } from '@/Components/Pager/usePagerState';
import type { NewsListHandle } from '@/Lists';
import { ListType } from '@/News';
import { NewsTab } from '@/Search';
import { Metrics } from '@/Themes/Metrics';
import { ChannelBar } from './ChannelBar';
import { ChannelPage } from './ChannelPage';
import { getChannelKey, getChannelListType, hasPage } from './channelPages';
import { trackChannelView } from './channelTracking';
import type { HomeMenuItem } from './HomeMenuItem';
import { useChannelSelection } from './useChannelSelection';
import { useChannelWithSplashAd } from './useChannelWithSplashAd';

/** The first tab: news channels, with one page per channel. */
export function HomeTabContainer() {
  const pagerRef = useRef<PagerHandle>(null);
  // Shared between the hook and the pages: each `ChannelPage` receives it along with `isSelected`,
  // and `useChannelSelection` reaches the list through it.
  const selectedListRef = useRef<NewsListHandle>(null);
  const { channels, pages, selected, selectChannel, onPageChange } = useChannelSelection(
    pagerRef,
    selectedListRef,
  );
  const { adChannel, requestAd } = useChannelWithSplashAd(pages);
  const header = useAutoHiddenHeader(Metrics.vxHeaderHeight);

  const pressChannel = useCallback(
    (channel: HomeMenuItem) => {
      selectChannel(channel);
      // A channel that only opens a link has no page, so it gets no ad request either.
      if (hasPage(channel)) requestAd(channel);
    },
    [selectChannel, requestAd],
  );

  // An effect event reads the latest `header` and `selected` without being a dependency. The
  // effect below can thus depend on the key alone.
  const handleChannelChange = useEffectEvent(() => {
    header.resetBarsPosition();
    if (selected?.name) trackChannelView(selected.name);
  });
  // The effect compares this key and not the channel object, so a new menu that contains the same
  // channel does not reset the header or track a second view. Without a selected channel the key
  // is undefined and the effect does nothing.
  const selectedKey = selected && getChannelKey(selected);
  useEffect(() => {
    if (selectedKey) handleChannelChange();
  }, [selectedKey]);
  // Runs once after mounting. Effects run in the order of their declaration, so a channel selected
  // from the start has been tracked before this call.
  useEffect(() => Tracker.dispatchEvents(), []);

  return (
    <>
      <NewsTab
        header={header}
        stickyBar={{
          element: <ChannelBar channels={channels} active={selected} onPress={pressChannel} />,
          height: Metrics.menuBarTabHeight,
        }}
        footer={
          selected &&
          getChannelListType(selected) === ListType.RECOMMEND && (
            <HotCommentInput bottom={Metrics.tabBarHeightWithSafeArea} />
          )
        }
      >
        <Pager
          ref={pagerRef}
          count={pages.length}
          initialPage={selected && pages.indexOf(selected)}
          offscreenPageLimit={1}
          // Keeps the previous channel mounted, so that its video can send a `Stop` event.
          visitedPageLimit={1}
          getPageKey={(page) => (pages[page] ? getChannelKey(pages[page]) : '')}
          renderPage={(page, selectedPage) =>
            pages[page] && (
              <ChannelPage
                channel={pages[page]}
                isSelected={page === selectedPage}
                selectedListRef={selectedListRef}
                scrollProps={header.scrollProps}
              />
            )
          }
          onChange={onPageChange}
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
