import { getFontScale } from '@/Settings';
import { useSelector } from '@/Store/hooks';

type Size = { fontSize: number; lineHeight: number };

const size = (fontSize: number, lineHeight: number): Size => ({ fontSize, lineHeight });

/** Sizes by the text size setting, from small to large. Unknown values have the second size. */
const createFontSizes = (...sizes: [Size, Size, ...Size[]]) => {
  const [, defaultSize] = sizes;
  return (fontScale: number): Size => sizes[fontScale] ?? defaultSize;
};

export const fontSizeStyleForDetail = createFontSizes(
  size(16, 26),
  size(18, 30),
  size(21, 35),
  size(24, 40),
  size(28, 46),
);
export const fontSizeStyleForCaption = createFontSizes(
  size(14, 20),
  size(15, 22),
  size(16, 24),
  size(18, 26),
  size(21, 31),
);
export const fontSizeStyleForAuth = createFontSizes(
  size(14, 26),
  size(15, 30),
  size(16, 35),
  size(18, 40),
  size(21, 46),
);

/** The text size of the app's settings. Articles ignore the system's text size. */
export const useFontScale = () => useSelector(getFontScale);
