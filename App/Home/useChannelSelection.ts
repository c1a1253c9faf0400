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
import type { PagerHandle } from '@/Components/Pager/usePagerState';
import { safeDecodeURIComponent } from '@/Links';
import type { NewsListHandle } from '@/Lists';
import { getCurrentTabName, isTabNavigatorOnTop } from '@/Navigation/NavigationHelpers';
import { NavigationActions } from '@/Navigation/NavigationRedux';
import { BottomTabRoutes } from '@/Navigation/route';
import { useScreen } from '@/Navigation/useNavigation';
import { useDispatch, useSelector, useStore } from '@/Store/hooks';
import {
  getChannelKey,
  getChannelListType,
  getChannelsWithPage,
  haveSameDestination,
} from './channelPages';
import type { HomeMenuItem } from './HomeMenuItem';
import { getChannels, menuItemsSelector } from './HomeSelectors';

/** Time for the transition to the Home tab, in milliseconds. The channel changes after this time. */
const TRANSITION_DELAY = 500;

/** Returns the channels of the Home tab and the selected one. */
export function useChannelSelection(
  pagerRef: RefObject<PagerHandle | null>,
  selectedListRef: RefObject<NewsListHandle | null>,
) {
  const dispatch = useDispatch();
  const channels = useSelector(getChannels);
  const pages = useMemo(() => getChannelsWithPage(channels), [channels]);
  // Use the first channel if a new menu doesn't contain the selected channel. The pager then shows its first page, too.
  const [selectedKey, setSelectedKey] = useState(pages[0] && getChannelKey(pages[0]));
  const selected = pages.find((channel) => getChannelKey(channel) === selectedKey) ?? pages[0];

  const selectedRef = useRef(selected);
  useLayoutEffect(() => {
    selectedRef.current = selected;
  });

  /** Shows a channel, or opens its link. If the channel is already selected, scrolls to the top and refreshes. */
  const selectChannel = useCallback(
    (channel: HomeMenuItem) => {
      const page = pages.findIndex((item) => haveSameDestination(item, channel));
      if (page === -1) {
        dispatch(NavigationActions.navigateToDeeplinkScreen(channel.actionLink));
        return;
      }
      if (pages[page] === selectedRef.current) selectedListRef.current?.scrollToTopAndRefresh();
      // Call `goTo` even if the channel is already selected: the user may be swiping to another channel.
      pagerRef.current?.goTo(page, { animated: false });
    },
    [pages, dispatch, pagerRef, selectedListRef],
  );
  useSelectChannelFromLink(selectChannel);
  useOnAccountChange(selected, () => pages[0] && selectChannel(pages[0]));

  return {
    channels,
    pages,
    selected,
    selectChannel,
    onPageChange: (page: number) => setSelectedKey(pages[page] && getChannelKey(pages[page])),
  };
}

/** Selects the channel of a link that opened the Home tab. */
function useSelectChannelFromLink(selectChannel: (channel: HomeMenuItem) => void) {
  const channels = useSelector(menuItemsSelector);
  const { params: { targetTab, targetMenuItem = '', timestamp } = {} } = useScreen<'Tabbar1'>();
  const openTarget = useEffectEvent(() => {
    // Find the channel by its index, `targetTab`. Use the name if the menu has changed since the link was created.
    const channelAtIndex = channels[targetTab ?? -1];
    const isNamed = (item?: HomeMenuItem) => item?.name === safeDecodeURIComponent(targetMenuItem);
    const channel = isNamed(channelAtIndex)
      ? channelAtIndex
      : (channels.find(isNamed) ?? channelAtIndex);
    if (channel) selectChannel(channel);
  });
  // Identifies the link, so that each link selects its channel only once.
  const target = [targetTab ?? targetMenuItem, timestamp].join(' ').trim();
  const openedTargetRef = useRef('');
  // A link can only select a channel after the home menu with the channels has loaded.
  const hasMenu = channels.length > 0;
  useEffect(() => {
    if (target === openedTargetRef.current || !hasMenu) return;
    const timer = setTimeout(() => {
      openedTargetRef.current = target;
      openTarget();
    }, TRANSITION_DELAY);
    return () => clearTimeout(timer);
  }, [target, hasMenu]);
}

/** Calls `onChange` after a sign-in or sign-out. */
function useOnAccountChange(selectedChannel: HomeMenuItem | undefined, onChange: () => void) {
  const { getState } = useStore();
  const accountId = useSelector(({ auth }) => auth.accountId);
  const previousIdRef = useRef(accountId);
  const handleChange = useEffectEvent(onChange);
  // Keep a web page open if it has requested the sign-in. The page continues after the sign-in.
  const isRequestedByPage = useEffectEvent(() => {
    const { navigation } = getState();
    const isHomeOpen =
      isTabNavigatorOnTop(navigation) && getCurrentTabName(navigation) === BottomTabRoutes.Home;
    return (
      isHomeOpen &&
      selectedChannel !== undefined &&
      getChannelListType(selectedChannel) === undefined
    );
  });
  useEffect(() => {
    if (previousIdRef.current === accountId) return;
    previousIdRef.current = accountId;
    if (accountId && isRequestedByPage()) return;
    const timer = setTimeout(() => handleChange(), TRANSITION_DELAY);
    return () => clearTimeout(timer);
  }, [accountId]);
}
