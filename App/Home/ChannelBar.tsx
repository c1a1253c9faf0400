/*
 * Shows the channels as a row of tabs and scrolls the active one towards the middle of the screen.
 * Each `ChannelTab` reports its width through `measure` and its taps through `press`. The widths
 * are in a ref and render nothing by themselves, while the content width is state, so a change of
 * it runs the scroll effect again. Both callbacks must stay stable, or the memoized tabs would all
 * render again.
 */
import { memo, useCallback, useEffect, useRef, useState } from 'react';
import { ScrollView, type ScrollViewInstance, Text, View } from 'react-native';
import { Tracker } from '@/Analytics/Tracker';
import { toGaPiwikData } from '@/Analytics/toGaPiwikData';
import { EVT_ACTION, EVT_CATEGORY } from '@/Analytics/trackingTables';
import { Button } from '@/Components/Button';
import { testProps } from '@/Components/testProps';
import { BottomTabRoutes } from '@/Navigation/route';
import { os } from '@/Platform/os';
import { useSelector, useStore } from '@/Store/hooks';
import { getTypefaceStyle } from '@/Themes/getTypefaceStyle';
import { Metrics } from '@/Themes/Metrics';
import { StyleFactory } from '@/Themes/StyleFactory';
import { useThemeStyle } from '@/Themes/ThemeContext';
import type { HomeMenuItem } from './HomeMenuItem';

/**
 * Used for the tab style and for the scroll position, so both change together.
 */
const tabPadding = 10;
const tabHeight = Metrics.menuBarTabHeight;
/**
 * Taken as the visible width of the bar when the scroll position is limited.
 */
const menuBarWidth = Metrics.screenWidth - 40;
const underlineHeight = os === 'android' ? 4 : 3;

type Props = {
  channels: readonly HomeMenuItem[];
  /** The selected channel. */
  active: HomeMenuItem | undefined;
  /** Memoize this callback: a new function re-renders all tabs of the bar. */
  onPress: (channel: HomeMenuItem) => void;
};

/** A scrollable row of channel names. Scrolls to the active channel automatically. */
export const ChannelBar = memo(({ channels, active, onPress }: Props) => {
  const style = useThemeStyle(styles);
  const { getState } = useStore();
  const scrollViewRef = useRef<ScrollViewInstance>(null);
  // The width of each tab, at the index of its channel.
  const widthsRef = useRef<number[]>([]);
  const [contentWidth, setContentWidth] = useState(0);

  // Scroll to the active channel again when the user returns to Home.
  const isFocused = useSelector(
    ({ navigation }) => navigation.currentRouteName === BottomTabRoutes.Home,
  );
  useEffect(() => {
    if (!isFocused) return;
    // `indexOf` and the `===` check of the tabs compare by identity, so `active` must be an object
    // from `channels`, not an equal copy.
    const position = active ? channels.indexOf(active) : 0;
    // Calculate the position from the widths. A tab doesn't report its new position if only the tabs before it change.
    const left = widthsRef.current.slice(0, position).reduce((sum, width) => sum + width, 0);
    // A tab without a measured width counts as 0.
    const width = widthsRef.current[position] ?? 0;
    const halfScreen = Metrics.screenWidth / 2;
    const centeredX = left - halfScreen + width / 2 + tabPadding;
    // Tabs that start in the left half of the screen need no scrolling. Example for a screen width
    // of 400: a tab at 300 with a width of 60 gives 300 - 200 + 30 + 10 = 140. If the content is
    // 480 wide, the limit is 480 - 360 = 120, so the bar scrolls to 120 and leaves no gap after
    // the last tab.
    const x = left > halfScreen ? Math.min(centeredX, contentWidth - menuBarWidth) : 0;
    scrollViewRef.current?.scrollTo({ x, animated: true });
  }, [isFocused, channels, active, contentWidth]);

  const press = useCallback(
    (channel: HomeMenuItem, position: number) => {
      onPress(channel);
      // Created before the timeout, so the event has the bucket ID from the moment of the tap.
      const payload = toGaPiwikData({
        channelName: channel.name,
        itemPosition: String(position),
        appBucketId: getState().app.bucketId,
      });
      // Send the analytics event later, so that the selected channel renders first.
      setTimeout(() =>
        Tracker.trackEvent(EVT_CATEGORY.HORIZONTAL_MENU_V2, EVT_ACTION.TAP_MENU_OPTION, payload),
      );
    },
    [onPress, getState],
  );
  // Has no dependencies, so it stays the same function for the lifetime of the bar.
  const measure = useCallback((position: number, width: number) => {
    widthsRef.current[position] = width;
  }, []);

  // The keys are positions. When the menu changes, the tab at an index is updated instead of
  // mounted again, and its entry in `widthsRef` still belongs to it.
  return (
    <View role="tablist" style={style.row}>
      <ScrollView
        ref={scrollViewRef}
        horizontal
        scrollsToTop={false}
        // The first tap changes the channel, even while the keyboard is open.
        keyboardShouldPersistTaps="handled"
        showsHorizontalScrollIndicator={false}
        contentContainerStyle={style.content}
        onContentSizeChange={setContentWidth}
      >
        {channels.map((channel, position) => (
          <ChannelTab
            key={`position ${String(position)}`}
            channel={channel}
            position={position}
            isActive={channel === active}
            onPress={press}
            onMeasure={measure}
          />
        ))}
      </ScrollView>
    </View>
  );
});

type TabProps = {
  channel: HomeMenuItem;
  position: number;
  isActive: boolean;
  onPress: (channel: HomeMenuItem, position: number) => void;
  /**
   * The width includes the horizontal padding, so the sum of the widths before a tab is its left
   * edge.
   */
  onMeasure: (position: number, width: number) => void;
};

/**
 * Passes its own channel and position to the shared callbacks, so the bar needs no separate
 * function for each tab.
 */
const ChannelTab = memo(({ channel, position, isActive, onPress, onMeasure }: TabProps) => {
  const style = useThemeStyle(styles);
  return (
    <Button
      label={channel.name}
      accessibilityRole="tab"
      aria-selected={isActive}
      style={style.tab}
      onPress={() => onPress(channel, position)}
      onLayout={({ nativeEvent }) => onMeasure(position, nativeEvent.layout.width)}
      {...testProps(`channelBar-${channel.name}${isActive ? 'InFocus' : 'OutFocus'}-touch`)}
    >
      <Text allowFontScaling={false} style={isActive ? style.activeName : style.name}>
        {channel.name}
      </Text>
      {isActive && <View style={style.underline} />}
    </Button>
  );
});

/**
 * The underline has an absolute position, so it doesn't move the name when it appears. The active
 * name has a heavier typeface, which can change the width of a tab. `onLayout` then reports the
 * new width.
 */
const styles = StyleFactory.createStyle(({ colors, style }) => ({
  row: { height: tabHeight, backgroundColor: colors.background },
  content: { flexGrow: 1, alignItems: 'center' },
  tab: {
    height: tabHeight,
    paddingHorizontal: tabPadding,
    paddingTop: os === 'android' ? 5 : 8,
  },
  name: {
    ...style.p1,
    ...getTypefaceStyle('PingFangSC-Regular'),
    textAlign: 'center',
    color: colors.secondaryText2,
  },
  activeName: {
    ...style.p1,
    ...getTypefaceStyle('PingFangSC-Semibold'),
    textAlign: 'center',
    color: colors.primaryText,
  },
  underline: {
    position: 'absolute',
    left: 5,
    right: 5,
    bottom: 0,
    height: underlineHeight,
    backgroundColor: colors.highlight,
  },
}));
