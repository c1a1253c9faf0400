import type { ReactNode } from 'react';
import { Animated, View } from 'react-native';
import { LowerShadow } from '@/Components/Header/Shadows';
import type { useAutoHiddenHeader } from '@/Components/Header/useAutoHiddenHeader';
import { ToastContainer } from '@/Components/Toasts/ToastContainer';
import { isBottomTabRoute } from '@/Navigation/route';
import { useScreen } from '@/Navigation/useNavigation';
import { Metrics } from '@/Themes/Metrics';
import { StyleFactory } from '@/Themes/StyleFactory';
import { useThemeStyle } from '@/Themes/ThemeContext';
import { HomeHeader } from './HomeHeader';

type Props = {
  header: Pick<ReturnType<typeof useAutoHiddenHeader>, 'slideStyle' | 'fadeStyle'>;
  /** Shown below the header. It stays visible when the header hides. */
  stickyBar?: { element: ReactNode; height: number };
  /** Shown between the lists and the tab bar. */
  footer?: ReactNode;
  children: ReactNode;
};

/**
 * A tab with news lists. Its header shows the logo and search button, and hides when the user scrolls down.
 *
 *   const header = useAutoHiddenHeader(Metrics.vxHeaderHeight);
 *   <NewsTab header={header}>
 *     <NewsList {...newsHeaderSpacerProps} scrollProps={header.scrollProps} … />
 *   </NewsTab>
 */
export function NewsTab({ header, stickyBar, footer, children }: Props) {
  const style = useThemeStyle(styles);
  const { routeName } = useScreen();
  return (
    <View style={[style.screen, isBottomTabRoute(routeName) && style.aboveTabs]}>
      <Animated.View style={[style.bars, header.slideStyle]}>
        <Animated.View style={header.fadeStyle}>
          <HomeHeader />
        </Animated.View>
        {stickyBar?.element}
        <View style={style.shadow}>
          <LowerShadow />
        </View>
      </Animated.View>
      <View style={[style.lists, { marginTop: top + (stickyBar?.height ?? 0) }]}>
        {children}
        <ToastContainer />
      </View>
      {footer}
    </View>
  );
}

const top = Metrics.statusBarHeight + Metrics.topSafeAreaPadding;

const styles = StyleFactory.createStyle(({ colors }) => ({
  screen: {
    flex: 1,
    paddingBottom: Metrics.bottomSafeAreaPadding,
    backgroundColor: colors.background,
  },
  aboveTabs: { paddingBottom: Metrics.tabBarHeightWithSafeArea },
  // The lists start behind the header, which can hide. Each list has a spacer of the header's height.
  lists: { flex: 1 },
  bars: {
    position: 'absolute',
    top: 0,
    left: 0,
    right: 0,
    // Shows the bars above the lists, although the bars come first in the render and focus order.
    zIndex: 1,
    // This color is visible behind the status bar when the header is hidden.
    backgroundColor: colors.foreground,
  },
  // The shadow starts at the lower edge of the bars and covers the top of the lists.
  shadow: { position: 'absolute', top: '100%' },
}));

/** Props for a list in a `NewsTab`, so that it starts below the header. */
export const newsHeaderSpacerProps = {
  header: <View style={{ height: Metrics.vxHeaderHeight }} />,
  progressViewOffset: Metrics.vxHeaderHeight,
};
