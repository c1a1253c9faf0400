import { safeArea } from '@/Platform/Display/safeArea';
import { windowSize } from '@/Platform/Display/windowSize';
import { os } from '@/Platform/os';

const isIos = os === 'ios';

const screenWidth = Math.min(windowSize.width, windowSize.height);
const screenHeight = Math.max(windowSize.width, windowSize.height);

const statusBarHeight = isIos ? 20 : 0;

const tabBarHeight = 49;

const smallImageWidth = (screenWidth - 4) / 3;
const smallImageHeight = Math.trunc((3 * smallImageWidth) / 4);
/** Scale factor for titles next to a small image. It is 1 on a screen that is 375 points wide. */
const titleRatio = smallImageHeight / 4 / 23;

/** Shared dimensions. Computed once, when the app starts. */
export const Metrics = {
  screenWidth,
  screenHeight,
  ratioHeight16To9: Math.trunc((9 * screenWidth) / 16),
  listItem: {
    containerVerticalMargin: 12,
    containerWidth: screenWidth - 24,
    contentWidth: screenWidth - 24,
    contentHeight: Math.trunc((9 * (screenWidth - 24)) / 16),
    smallImageWidth,
    smallImageHeight,
    titleRatio,
    titleLineHeight: Math.trunc(smallImageHeight / 4),
    titleFontSize: Math.trunc(18 * titleRatio),
    badgePadding: 4,
  },

  /** The top padding of screens without a header is `statusBarHeight` + `topSafeAreaPadding`. */
  statusBarHeight,
  topSafeAreaPadding: Math.max(0, safeArea.top - statusBarHeight),
  bottomSafeAreaPadding: safeArea.bottom,
  iphoneStatusBarHeight: 15,
  navBarHeight: isIos ? 64 : 54,
  searchHeaderBarHeight: isIos ? 48 : 64,
  vxHeaderHeight: isIos ? 50 : 64,
  vxSearchHeaderBarHeight: isIos ? 50 : 64,
  searchHeaderBarShadowHeight: 4,
  webViewNavigationBar: {
    navBarHeight: 48,
    spaceHorizontal: 12,
    forwardButtonMarginLeft: 48,
    shareBtnMarginLeft: 24,
  },
  tabBarHeight,
  /** The tab bar and the safe area below it. */
  tabBarHeightWithSafeArea: tabBarHeight + safeArea.bottom,
  menuBarTabHeight: 40,
  actionBarHeight: 44,
  toastHeight: 42,

  /** Lists load the next page at this distance from the end, in screen heights. */
  flatListOnEndReachedThreshold: isIos ? 3 : 6,
  listMarginTop: 1,
  search: {
    searchIcon: { leftSpace: 13, topSpace: isIos ? 7 : 6, dimension: 16 },
    searchInput: { height: 30 },
  },
  articleDetail: { blockHorizontalMargin: 15, galleryImageSpace: 3 },

  spaceHorizontal: 12,
  spaceVertical: 15,
  xxsmallSpace: 8,
  xsmallSpace: 10,
  smallSpace: 12,
  mediumSpace: 16,
  largeSpace: 24,
  xlargeSpace: 32,
  imageSpace: 2,
  borderHeight: 1,
  dividerHeight: 2,
  dot: { small: 8, large: 12 },
  smallIconDimen: 24,
  largeIconDimen: 48,
  xlargeIconDimen: 64,
} as const;
