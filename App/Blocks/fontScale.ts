import { getFontScale } from '@/Settings';
import { useSelector } from '@/Store/hooks';

type Size = { fontSize: number; lineHeight: number };

const size = (fontSize: number, lineHeight: number): Size => ({ fontSize, lineHeight });

/** Sizes by the reader's own choice, from small to large; anything else reads like the second. */
const table = (...sizes: [Size, Size, ...Size[]]) => {
  const [, usual] = sizes;
  return (fontScale: number): Size => sizes[fontScale] ?? usual;
};

export const fontSizeStyleForDetail = table(
  size(16, 26),
  size(18, 30),
  size(21, 35),
  size(24, 40),
  size(28, 46),
);
export const fontSizeStyleForCaption = table(
  size(14, 20),
  size(15, 22),
  size(16, 24),
  size(18, 26),
  size(21, 31),
);
export const fontSizeStyleForAuth = table(
  size(14, 26),
  size(15, 30),
  size(16, 35),
  size(18, 40),
  size(21, 46),
);

/** The text of an article follows the reader's choice at once, and the system's not at all. */
export const useFontScale = () => useSelector(getFontScale);
