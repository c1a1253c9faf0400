import {
  type RefObject,
  useCallback,
  useEffect,
  useEffectEvent,
  useLayoutEffect,
  useMemo,
  useRef,
  useState,
} from 'react';
import type { PagerHandle } from '@/Components/Pager/usePages';
import { safeDecodeURIComponent } from '@/Links';
import type { NewsListHandle } from '@/Lists';
import { areTabsOnTop, getCurrentTabName } from '@/Navigation/NavigationHelpers';
import { NavigationActions } from '@/Navigation/NavigationRedux';
import { BottomTabRoutes } from '@/Navigation/route';
import { useScreen } from '@/Navigation/useNavigation';
import { useDispatch, useSelector, useStore } from '@/Store/hooks';
import { isSamePage, listTypeOf, pageKeyOf, pagesOf } from './channelPages';
import type { HomeMenuItem } from './HomeMenuItem';
import { channelsOf, menuItemsSelector } from './HomeSelectors';

/** Gives the tabs the time to come into view before the channel changes. */
const SOON = 500;

/** The channels of the Home tab, and which of them the reader sees. */
export function useChannels(
  pager: RefObject<PagerHandle | null>,
  shownList: RefObject<NewsListHandle | null>,
) {
  const dispatch = useDispatch();
  const channels = useSelector(channelsOf);
  const pages = useMemo(() => pagesOf(channels), [channels]);
  // As in the pager: when the channel has left the menu, the first one takes its place.
  const [shownKey, setShownKey] = useState(pages[0] && pageKeyOf(pages[0]));
  const shown = pages.find((channel) => pageKeyOf(channel) === shownKey) ?? pages[0];

  const latest = useRef(shown);
  useLayoutEffect(() => {
    latest.current = shown;
  });

  /** Brings the reader to a channel; the one that is shown already starts anew. */
  const choose = useCallback(
    (channel: HomeMenuItem) => {
      const page = pages.findIndex((one) => isSamePage(one, channel));
      if (page === -1) {
        dispatch(NavigationActions.navigateToDeeplinkScreen(channel.actionLink));
        return;
      }
      if (pages[page] === latest.current) shownList.current?.scrollToTopAndRefresh();
      // Also to the one that is shown: a finger may just be turning it away.
      pager.current?.goTo(page, { animated: false });
    },
    [pages, dispatch, pager, shownList],
  );
  useLinkedChannel(choose);
  useNewReader(shown, () => pages[0] && choose(pages[0]));

  return {
    channels,
    pages,
    shown,
    choose,
    onChange: (page: number) => setShownKey(pages[page] && pageKeyOf(pages[page])),
  };
}

/** Brings the reader to the channel that a link names. */
function useLinkedChannel(choose: (channel: HomeMenuItem) => void) {
  const channels = useSelector(menuItemsSelector);
  const { params: { targetTab, targetMenuItem = '', timestamp } = {} } = useScreen<'Tabbar1'>();
  const follow = useEffectEvent(() => {
    // A newer menu may have it in another place.
    const there = channels[targetTab ?? -1];
    const isNamed = (one?: HomeMenuItem) => one?.name === safeDecodeURIComponent(targetMenuItem);
    const channel = isNamed(there) ? there : (channels.find(isNamed) ?? there);
    if (channel) choose(channel);
  });
  // A page that gives its title changes the params too, and leads nowhere.
  const target = [targetTab ?? targetMenuItem, timestamp].join(' ').trim();
  const followed = useRef('');
  // Without a menu the link waits for it.
  const hasMenu = channels.length > 0;
  useEffect(() => {
    if (target === followed.current || !hasMenu) return;
    const timer = setTimeout(() => {
      followed.current = target;
      follow();
    }, SOON);
    return () => clearTimeout(timer);
  }, [target, hasMenu]);
}

/** Whoever signs in or out starts at the first channel. */
function useNewReader(shown: HomeMenuItem | undefined, start: () => void) {
  const { getState } = useStore();
  const accountId = useSelector(({ auth }) => auth.accountId);
  const known = useRef(accountId);
  const startAnew = useEffectEvent(start);
  // The page of a web channel has asked him to sign in, and goes on with him.
  const isAskedByPage = useEffectEvent(() => {
    const { navigation } = getState();
    const isOverChannel =
      areTabsOnTop(navigation) && getCurrentTabName(navigation) === BottomTabRoutes.Home;
    return isOverChannel && shown !== undefined && listTypeOf(shown) === undefined;
  });
  useEffect(() => {
    if (known.current === accountId) return;
    known.current = accountId;
    if (accountId && isAskedByPage()) return;
    const timer = setTimeout(() => startAnew(), SOON);
    return () => clearTimeout(timer);
  }, [accountId]);
}
