import { Dimensions, type HostInstance } from 'react-native';

/** Fractions of a point are lost on the way. */
const TOLERANCE = 1;

/** Tells whether all of a view lies inside the window; its left part may stand outside where that is allowed. */
export function measureInWindow(
  view: HostInstance,
  tell: (isInside: boolean) => void,
  mayBeginOutside = false,
): void {
  view.measureInWindow((x, y, width, height) => {
    const window = Dimensions.get('window');
    tell(
      width > 0 &&
        height > 0 &&
        y >= -TOLERANCE &&
        (mayBeginOutside ? x + width > 0 : x >= -TOLERANCE) &&
        x + width <= window.width + TOLERANCE &&
        y + height <= window.height + TOLERANCE,
    );
  });
}
