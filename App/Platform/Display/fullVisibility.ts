import { Dimensions, type HostInstance } from 'react-native';

/** In points. Allows for rounding errors. */
const TOLERANCE = 1;

/** In milliseconds. Phones have no event for a moving view, so measure it regularly. */
const INTERVAL = 100;

/**
 * Measures regularly whether the whole view is inside the window, and passes the result to `onMeasured`. With
 * `allowClippedStart`, the view's left part may be cut off. Returns a function that stops measuring.
 */
export function observeFullVisibility(
  view: HostInstance,
  onMeasured: (isFullyVisible: boolean) => void,
  allowClippedStart = false,
): () => void {
  const measure = () =>
    view.measureInWindow((x, y, width, height) => {
      const window = Dimensions.get('window');
      onMeasured(
        width > 0 &&
          height > 0 &&
          y >= -TOLERANCE &&
          (allowClippedStart ? x + width > 0 : x >= -TOLERANCE) &&
          x + width <= window.width + TOLERANCE &&
          y + height <= window.height + TOLERANCE,
      );
    });
  const timer = setInterval(measure, INTERVAL);
  return () => clearInterval(timer);
}
