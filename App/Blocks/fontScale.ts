import { getFontScale } from '@/Settings';
import { useSelector } from '@/Store/hooks';

type Size = { fontSize: number; lineHeight: number };

const createSize = (fontSize: number, lineHeight: number): Size => ({ fontSize, lineHeight });

/**
 * Returns a function that converts the text size setting to a font size. Pass the sizes from small to large. For
 * unknown settings, the function returns the second size.
 */
const createFontSizeGetter = (...sizes: [Size, Size, ...Size[]]) => {
  const [, defaultSize] = sizes;
  return (fontScale: number): Size => sizes[fontScale] ?? defaultSize;
};

export const fontSizeStyleForDetail = createFontSizeGetter(
  createSize(16, 26),
  createSize(18, 30),
  createSize(21, 35),
  createSize(24, 40),
  createSize(28, 46),
);
export const fontSizeStyleForCaption = createFontSizeGetter(
  createSize(14, 20),
  createSize(15, 22),
  createSize(16, 24),
  createSize(18, 26),
  createSize(21, 31),
);
export const fontSizeStyleForAuth = createFontSizeGetter(
  createSize(14, 26),
  createSize(15, 30),
  createSize(16, 35),
  createSize(18, 40),
  createSize(21, 46),
);

/** Returns the text size from the app's settings. Articles ignore the system's text size. */
export const useFontScale = () => useSelector(getFontScale);
