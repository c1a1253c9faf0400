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
  header: Pick<ReturnType<typeof useAutoHiddenHeader>, 'slide' | 'fade'>;
  /** Stands below the header and stays when it leaves. */
  bar?: { element: ReactNode; height: number };
  /** Stands between the lists and the buttons of the tabs. */
  below?: ReactNode;
  children: ReactNode;
};

/**
 * A tab of news: logo and search lie over its lists, and leave while the reader scrolls on.
 *
 *   const header = useAutoHiddenHeader(Metrics.vxHeaderHeight);
 *   <NewsTab header={header}>
 *     <NewsList {...newsHeaderSpacerProps} scrollProps={header.scrollProps} … />
 *   </NewsTab>
 */
export function NewsTab({ header, bar, below, children }: Props) {
  const style = useThemeStyle(styles);
  const { routeName } = useScreen();
  return (
    <View style={[style.screen, isBottomTabRoute(routeName) && style.aboveTabs]}>
      <Animated.View style={[style.bars, header.slide]}>
        <Animated.View style={header.fade}>
          <HomeHeader />
        </Animated.View>
        {bar?.element}
        <View style={style.shadow}>
          <LowerShadow />
        </View>
      </Animated.View>
      <View style={[style.lists, { marginTop: top + (bar?.height ?? 0) }]}>
        {children}
        <ToastContainer />
      </View>
      {below}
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
  // What the bars always cover stays free. The lists leave room for the header, which can hide.
  lists: { flex: 1 },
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

/** What a list of such a tab needs to begin below the header. */
export const newsHeaderSpacerProps = {
  header: <View style={{ height: Metrics.vxHeaderHeight }} />,
  progressViewOffset: Metrics.vxHeaderHeight,
};
