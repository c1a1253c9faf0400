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
import { Metrics } from '@/Themes/Metrics';
import { StyleFactory } from '@/Themes/StyleFactory';
import { useThemeStyle } from '@/Themes/ThemeContext';
import { typeface } from '@/Themes/typeface';
import type { HomeMenuItem } from './HomeMenuItem';

const tabPadding = 10;
const tabHeight = Metrics.menuBarTabHeight;
const menuBarWidth = Metrics.screenWidth - 40;
const underlineHeight = os === 'android' ? 4 : 3;

type Props = {
  channels: readonly HomeMenuItem[];
  /** The channel whose page is shown. */
  active: HomeMenuItem | undefined;
  /** Stays the same function, else every tap draws all the names again. */
  onPress: (channel: HomeMenuItem) => void;
};

/** The names of the channels in a row. The active one is always in view. */
export const ChannelBar = memo(({ channels, active, onPress }: Props) => {
  const style = useThemeStyle(styles);
  const { getState } = useStore();
  const scroller = useRef<ScrollViewInstance>(null);
  const widths = useRef<number[]>([]);
  const [contentWidth, setContentWidth] = useState(0);

  // The reader comes back to the channel that he left, wherever the bar stood then.
  const isSeen = useSelector(
    ({ navigation }) => navigation.currentRouteName === BottomTabRoutes.Home,
  );
  useEffect(() => {
    if (!isSeen) return;
    const position = active ? channels.indexOf(active) : 0;
    // Tabs that are pushed aside don't report their new place, but each reports its width.
    const left = widths.current.slice(0, position).reduce((sum, width) => sum + width, 0);
    const width = widths.current[position] ?? 0;
    const half = Metrics.screenWidth / 2;
    const centred = left - half + width / 2 + tabPadding;
    const x = left > half ? Math.min(centred, contentWidth - menuBarWidth) : 0;
    scroller.current?.scrollTo({ x, animated: true });
  }, [isSeen, channels, active, contentWidth]);

  const press = useCallback(
    (channel: HomeMenuItem, position: number) => {
      onPress(channel);
      const payload = toGaPiwikData({
        channelName: channel.name,
        itemPosition: String(position),
        appBucketId: getState().app.bucketId,
      });
      // The reader sees the channel first.
      setTimeout(() =>
        Tracker.trackEvent(EVT_CATEGORY.HORIZONTAL_MENU_V2, EVT_ACTION.TAP_MENU_OPTION, payload),
      );
    },
    [onPress, getState],
  );
  const measure = useCallback((position: number, width: number) => {
    widths.current[position] = width;
  }, []);

  return (
    <View role="tablist" style={style.row}>
      <ScrollView
        ref={scroller}
        horizontal
        scrollsToTop={false}
        // Who answers a hot comment turns to another channel with one tap.
        keyboardShouldPersistTaps="handled"
        showsHorizontalScrollIndicator={false}
        contentContainerStyle={style.content}
        onContentSizeChange={setContentWidth}
      >
        {channels.map((channel, position) => (
          <ChannelTab
            key={`place ${String(position)}`}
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
  onMeasure: (position: number, width: number) => void;
};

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
    ...typeface('PingFangSC-Regular'),
    textAlign: 'center',
    color: colors.secondaryText2,
  },
  activeName: {
    ...style.p1,
    ...typeface('PingFangSC-Semibold'),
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
