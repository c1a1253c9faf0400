/*
 * Holds style objects shared by several screens, in two forms. The constant object uses fixed
 * colors and is computed once on import, so its sizes don't follow later window changes. The
 * functions take a theme and return styles with that theme's colors, which is the form that
 * `StyleFactory.createStyle` accepts. Both forms take their dimensions from `Metrics`, so a change
 * there moves the layout of both.
 */
import { StyleSheet } from 'react-native';
import { getIosStatusBarOptions } from '@/Platform/Display/statusBar';
import { os } from '@/Platform/os';
import { Colors } from './Colors';
import { CommonStyles } from './CommonStyles';
import { Fonts } from './Fonts';
import { getTypefaceStyle } from './getTypefaceStyle';
import { Metrics } from './Metrics';
import type { Theme } from './themes';

/**
 * `screenWidth` is the shorter side of the window, also in landscape. On a screen 360 wide, list
 * content is 336 wide and the "read more" text 260.
 */
const { screenWidth, listItem, search } = Metrics;

/** Shared styles that don't change in dark mode. */
export const ApplicationStyles = {
  screen: { mainContainer: { flex: 1, backgroundColor: Colors.light } },
  image: { fullWidth16To9: { width: screenWidth, height: Metrics.ratioHeight16To9 } },
  block: { container: { flex: 1, marginBottom: 15 }, marginBottom: { marginBottom: 30 } },
  listItem: {
    container: {
      width: screenWidth,
      borderBottomWidth: 2,
      borderBottomColor: Colors.grey600,
      paddingVertical: listItem.containerVerticalMargin,
      backgroundColor: Colors.light,
    },
    titleContainer: { width: listItem.contentWidth },
    title: { ...Fonts.style.normal, lineHeight: 26, color: Colors.textPrimary },
    contentContainer: {
      marginTop: 10,
      width: listItem.contentWidth,
      height: listItem.contentHeight,
    },
    bottomContainer: {
      flex: 1,
      flexDirection: 'row',
      marginTop: 20,
      width: listItem.contentWidth,
    },
    img: { width: 20, height: 20 },
    bookmark: { width: 20, height: 20 },
    readMore: {
      width: screenWidth - 100,
      marginTop: 2,
      marginLeft: 5,
      color: Colors.textSecondary,
    },
  },
  commonButton: {
    commonButtonContainer: {
      height: 50,
      marginTop: 30,
      marginHorizontal: 15,
      alignItems: 'center',
      justifyContent: 'center',
      borderRadius: 5,
      borderWidth: StyleSheet.hairlineWidth,
      borderColor: Colors.blue500,
    },
  },
  menuRow: { separator: { height: Metrics.dividerHeight, backgroundColor: Colors.grey600 } },
  tabIcon: { width: 25, height: 25 },
  buttonOpacity: { opacity: 0.6 },
  /** Props of a blue `Switch`. */
  switchTintProps: {
    trackColor: { true: Colors.blue500 },
    thumbColor: os === 'android' ? Colors.white : undefined,
  },
  /** Header options of screens that stay light in dark mode. */
  header: {
    normal: {
      headerStyle: { backgroundColor: Colors.light },
      headerTitleStyle: { color: Colors.grey100 },
      headerTintColor: Colors.grey100,
      headerBackButtonDisplayMode: 'minimal',
      // Dark status bar icons on the light header. On Android, the navigator sets them.
      ...getIosStatusBarOptions({ statusBarStyle: 'dark' }),
      // The color behind the system's navigation bar.
      contentStyle: { backgroundColor: Colors.grey700 },
    },
  },
} as const;

/**
 * The themed counterpart of `ApplicationStyles.menuRow`: the separator has the same height, but
 * its color follows the theme.
 */
export const menuRowStyle = ({ colors }: Theme) => ({
  separator: { height: Metrics.dividerHeight, backgroundColor: colors.divider },
});

/** Leaves space for the icon in the search field. */
const searchInputPaddingLeft = search.searchIcon.leftSpace + search.searchIcon.dimension + 10;

/**
 * The icon is positioned absolutely and takes no space in the layout, so both inputs need a left
 * padding that clears it. With a left space of 13, an icon of 16 and a gap of 10, the text starts
 * at 39. The container and both inputs share one height, so the icon's `topSpace` fits only as
 * long as that height stays the same. iOS gets no vertical padding, other systems a small one.
 */
export const searchScreenStyle = ({ colors, getValue }: Theme) =>
  ({
    container: { height: search.searchInput.height },
    entranceTextInput: {
      ...getTypefaceStyle('PingFangSC-Regular'),
      fontSize: 16,
      height: search.searchInput.height,
      paddingLeft: searchInputPaddingLeft,
      paddingVertical: os === 'ios' ? 0 : 6,
      borderRadius: 6,
      color: colors.secondaryText,
      backgroundColor: colors.background,
    },
    textInput: {
      ...CommonStyles.p1,
      color: getValue({ light: Colors.grey200, dark: colors.primaryText }),
      height: search.searchInput.height,
      paddingLeft: searchInputPaddingLeft,
      paddingRight: 20,
      paddingVertical: os === 'ios' ? 0 : 5,
      borderRadius: 6,
    },
    searchIcon: {
      position: 'absolute',
      width: search.searchIcon.dimension,
      height: search.searchIcon.dimension,
      left: search.searchIcon.leftSpace,
      top: search.searchIcon.topSpace,
    },
  }) as const;
