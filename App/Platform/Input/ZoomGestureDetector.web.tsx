import { useEffect, useEffectEvent, useRef } from 'react';
import { type HostInstance, StyleSheet, View, type ViewStyle } from 'react-native';
import { listenToZoomGestures } from './listenToZoomGestures.web';
import type * as phone from './ZoomGestureDetector';
import type { ZoomGestureDetectorProps, ZoomGestureListeners } from './zoomGestureTypes';

/** Detects gestures with pointer events. The gesture library would make up a tenth of the browser build. */
export function ZoomGestureDetector({ children, ...listeners }: ZoomGestureDetectorProps) {
  const view = useRef<HostInstance>(null);
  const getListeners = useEffectEvent(() => listeners);
  // On the web, a view ref is its DOM element.
  useEffect(
    () => listenToZoomGestures(view.current as unknown as HTMLElement, () => getListeners()),
    [],
  );
  return (
    <View ref={view} style={[styles.container, touchActions[getTouchAction(listeners.drag)]]}>
      {children}
    </View>
  );
}

/** If false, a swipe at the edge of an enlarged image doesn't turn the page. */
const supportsPanLeft = CSS.supports('touch-action', 'pan-left');

/** Returns the CSS `touch-action`. The browser only handles the swipes that turn the page. */
function getTouchAction({
  isEnabled,
  pageSwipes: { back, forward },
}: ZoomGestureListeners['drag']) {
  if (!isEnabled || (back && forward)) return 'pan-x';
  if (!supportsPanLeft) return 'none';
  if (back) return 'pan-left';
  return forward ? 'pan-right' : 'none';
}

// React Native has no types for web-only styles.
const toViewStyle = (webStyle: object) => webStyle as ViewStyle;

const touchActions = StyleSheet.create({
  'pan-x': toViewStyle({ touchAction: 'pan-x' }),
  'pan-left': toViewStyle({ touchAction: 'pan-left' }),
  'pan-right': toViewStyle({ touchAction: 'pan-right' }),
  none: toViewStyle({ touchAction: 'none' }),
});

const styles = StyleSheet.create({
  // A long press on an enlarged image shouldn't select anything or open iOS's context menu.
  container: toViewStyle({ flex: 1, userSelect: 'none', WebkitTouchCallout: 'none' }),
});

({ ZoomGestureDetector }) satisfies typeof phone;
