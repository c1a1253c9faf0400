import { useEffect, useEffectEvent, useRef } from 'react';
import { type HostInstance, StyleSheet, View, type ViewStyle } from 'react-native';
import { listenToZoomGestures } from './listenToZoomGestures.web';
import type * as phone from './ZoomGestureDetector';
import type { ZoomGestureDetectorProps, ZoomGestureListeners } from './zoomGestureTypes';

/** The phones' library would be a tenth of all the code that browsers load, and hold up each picture. */
export function ZoomGestureDetector({ children, ...listeners }: ZoomGestureDetectorProps) {
  const view = useRef<HostInstance>(null);
  const now = useEffectEvent(() => listeners);
  // Here a view is its element.
  useEffect(() => listenToZoomGestures(view.current as unknown as HTMLElement, () => now()), []);
  return (
    <View ref={view} style={[styles.whole, touchActions[touchActionOf(listeners.drag)]]}>
      {children}
    </View>
  );
}

/** Where a browser knows only both ways or none, a picture at its edge keeps the finger. */
const knowsOneWay = CSS.supports('touch-action', 'pan-left');

/** The swipes with one finger that a browser keeps for the pages around: both ways, back, on, or none. */
function touchActionOf({ isEnabled, pageSwipes: { back, forward } }: ZoomGestureListeners['drag']) {
  if (!isEnabled || (back && forward)) return 'pan-x';
  if (!knowsOneWay) return 'none';
  if (back) return 'pan-left';
  return forward ? 'pan-right' : 'none';
}

// React Native has no types for what only browsers know.
const style = (rules: object) => rules as ViewStyle;

const touchActions = StyleSheet.create({
  'pan-x': style({ touchAction: 'pan-x' }),
  'pan-left': style({ touchAction: 'pan-left' }),
  'pan-right': style({ touchAction: 'pan-right' }),
  none: style({ touchAction: 'none' }),
});

const styles = StyleSheet.create({
  // A finger that rests on an enlarged picture selects nothing, and opens no menu of the iPhone's.
  whole: style({ flex: 1, userSelect: 'none', WebkitTouchCallout: 'none' }),
});

({ ZoomGestureDetector }) satisfies typeof phone;
