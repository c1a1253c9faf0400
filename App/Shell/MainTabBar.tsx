/*
 * Pins the bar to the bottom edge of its parent, above the content, and hands the focused index on
 * to the tabs. On Android, a faint gradient strip is added.
 */
import { Image, View } from 'react-native';
import { os } from '@/Platform/os';
import { Images } from '@/Themes/Images';
import { Metrics } from '@/Themes/Metrics';
import { StyleFactory } from '@/Themes/StyleFactory';
import { useThemeStyle } from '@/Themes/ThemeContext';
import { BottomTabBar } from './BottomTabBar';

/** The tab bar. It covers the bottom of the tabs' screens, which have to leave space for it. */
export function MainTabBar({ focusedIndex }: { focusedIndex: number }) {
  const style = useThemeStyle(styles);
  return (
    <View style={style.container}>
      <BottomTabBar focusedIndex={focusedIndex} />
      {os === 'android' && (
        <Image source={Images.gradientMaskBottom} resizeMode="stretch" style={style.shadow} />
      )}
    </View>
  );
}

/**
 * The container's padding keeps the tabs above the bottom safe area, while its background fills
 * that area. The shadow's `bottom` is the bar's full height, so the strip starts at the bar's
 * upper edge.
 */
const styles = StyleFactory.createStyle(({ colors }) => ({
  container: {
    position: 'absolute',
    left: 0,
    right: 0,
    bottom: 0,
    paddingBottom: Metrics.bottomSafeAreaPadding,
    backgroundColor: colors.background,
  },
  shadow: {
    position: 'absolute',
    left: 0,
    bottom: Metrics.tabBarHeightWithSafeArea,
    width: '100%',
    height: 4,
    opacity: 0.1,
  },
}));
