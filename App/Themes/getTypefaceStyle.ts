import { getFontStyle } from '@/Platform/Display/font';

const weights = {
  'PingFangSC-Light': '300',
  'PingFangSC-Regular': '400',
  'PingFangSC-Medium': '500',
  'PingFangSC-Semibold': '600',
  'PingFang HK': '400',
  'PingFangHK-Regular': '400',
  'PingFangHK-Medium': '500',
  'PingFangHK-Semibold': '600',
  NotoSansCJKtc: '400',
  'NotoSansCJKtc-Medium': '500',
} as const;

export type TypefaceName = keyof typeof weights;

/** Returns the style of a font. Devices without this font use the system font with the same weight. */
export const getTypefaceStyle = (name: TypefaceName) => getFontStyle(name, weights[name]);
