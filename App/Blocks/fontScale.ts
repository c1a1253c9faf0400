import { getFontScale } from '@/Settings';
import { useSelector } from '@/Store/hooks';

type Size = { fontSize: number; lineHeight: number };

const createTextSize = (fontSize: number, lineHeight: number): Size => ({ fontSize, lineHeight });

/** Returns a function that converts the text size setting to a font size. Pass the sizes from small to large. */
const createFontSizeGetter = (...sizes: [Size, Size, ...Size[]]) => {
  const [, defaultSize] = sizes;
  return (fontScale: number): Size => sizes[fontScale] ?? defaultSize;
};

export const fontSizeStyleForDetail = createFontSizeGetter(
  createTextSize(16, 26),
  createTextSize(18, 30),
  createTextSize(21, 35),
  createTextSize(24, 40),
  createTextSize(28, 46),
);
export const fontSizeStyleForCaption = createFontSizeGetter(
  createTextSize(14, 20),
  createTextSize(15, 22),
  createTextSize(16, 24),
  createTextSize(18, 26),
  createTextSize(21, 31),
);
export const fontSizeStyleForAuth = createFontSizeGetter(
  createTextSize(14, 26),
  createTextSize(15, 30),
  createTextSize(16, 35),
  createTextSize(18, 40),
  createTextSize(21, 46),
);

/** Returns the text size from the app's settings. Articles ignore the system's text size. */
export const useFontScale = () => useSelector(getFontScale);
