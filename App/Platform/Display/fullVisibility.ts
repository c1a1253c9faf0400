import { Dimensions, type HostInstance } from 'react-native';

/** In points. A view may extend this far beyond the window's edges, because measured positions have rounding errors. */
const TOLERANCE = 1;

/** In milliseconds. Phones emit no event when a view moves, so the app measures the view at this interval. */
const INTERVAL = 100;

/** Checks regularly whether the whole view is inside the window. Returns a function that stops the checks. */
export function observeFullVisibility(
  view: HostInstance,
  onMeasured: (isFullyVisible: boolean) => void,
  /** If true, the left part of the view may be cut off. */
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
