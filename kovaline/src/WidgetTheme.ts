import { StyleSheet } from 'react-native';
import { getFontStyle } from '@/Platform/Display/font';
import { windowSize } from '@/Platform/Display/windowSize';

/** The default colors of the widgets. The app can override some colors with a widget's `customStyle` prop. */
export const Colors = {
  WHITE: '#FFFFFF',
  BLACK_WITH_OPACITY: 'rgba(26,30,40,0.78)',
  ENTRANCE_BACKGROUND: '#f5f6fa',
  ENTRANCE_TITLE: '#3c434e',
} as const;

const SCREEN_WIDTH = Math.min(windowSize.width, windowSize.height);
const SERVICE_ENTRANCE_ITEM_WIDTH = 50;
const PROMOTION_ENTRANCE_IMAGE_WIDTH = 125;
const MEDIUM_DIMEN = 12;

export const Metrics = {
  SMALLEST_DIMEN: 6,
  SMALL_DIMEN: 8,
  MEDIUM_DIMEN,
  LARGE_DIMEN: 16,
  SCREEN_WIDTH,
  SERVICE_ENTRANCE_ITEM_WIDTH,
  /** Space beside each service icon. 4.5 icons fit on the screen, so that the user notices that the row scrolls. */
  SERVICE_ENTRANCE_ITEM_MARGIN: (SCREEN_WIDTH - 4.5 * SERVICE_ENTRANCE_ITEM_WIDTH) / 9,
  PROMOTION_ENTRANCE_IMAGE_WIDTH,
  /** The width of a carousel page: two images and the gap between them. */
  PROMOTION_ENTRANCE_ITEM_WIDTH: 2 * PROMOTION_ENTRANCE_IMAGE_WIDTH + MEDIUM_DIMEN,
  PROMOTION_ENTRANCE_ITEM_HEIGHT: 94,
  PROMOTION_ENTRANCE_IMAGE_RADIUS: 3.5,
  PROMOTION_ENTRANCE_SHADOW_SIZE: 2,
} as const;

export const Fonts = {
  commonTitle: {
    ...getFontStyle('PingFangHK-Semibold', '600'),
    fontSize: 18,
    lineHeight: 24,
    color: Colors.BLACK_WITH_OPACITY,
  },
  commonText: {
    ...getFontStyle('PingFangHK-Medium', '500'),
    fontSize: 14,
    lineHeight: 20,
    letterSpacing: 0,
  },
  regular: getFontStyle('PingFangHK-Regular', '400'),
} as const;

export const CommonStyles = StyleSheet.create({
  commonContainer: { flex: 1, paddingTop: Metrics.LARGE_DIMEN },
  thumbnail: { width: 88, height: 88, borderRadius: 3 },
});
