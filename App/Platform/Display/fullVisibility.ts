import { Dimensions, type HostInstance } from 'react-native';

/** Fractions of a point are lost on the way. */
const TOLERANCE = 1;

/** In milliseconds: from one look to the next. Phones don't tell where a view moves. */
const PERIOD = 100;

/**
 * Tells again and again whether all of a view lies inside the window, until the returned function is
 * called; its left part may stand outside where that is allowed.
 */
export function observeFullVisibility(
  view: HostInstance,
  tell: (isInside: boolean) => void,
  allowClippedStart = false,
): () => void {
  const look = () =>
    view.measureInWindow((x, y, width, height) => {
      const window = Dimensions.get('window');
      tell(
        width > 0 &&
          height > 0 &&
          y >= -TOLERANCE &&
          (allowClippedStart ? x + width > 0 : x >= -TOLERANCE) &&
          x + width <= window.width + TOLERANCE &&
          y + height <= window.height + TOLERANCE,
      );
    });
  const timer = setInterval(look, PERIOD);
  return () => clearInterval(timer);
}
