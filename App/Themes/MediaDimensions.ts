import { ApplicationStyles } from './ApplicationStyles';
import { Metrics } from './Metrics';

type Size = { width: number; height: number };

/** Scales a size to fit the screen. Without a size it returns the screen size. */
export function getPortaitDimensions({ width, height }: Partial<Size>): Size {
  const { screenWidth, screenHeight } = Metrics;
  if (!width || !height) return { width: screenWidth, height: screenHeight };
  const scale = Math.min(screenWidth / width, screenHeight / height);
  return { width: width * scale, height: height * scale };
}

export const getfullWidth16To9 = (): Size => ApplicationStyles.image.fullWidth16To9;
