import { useRef } from 'react';
import { StyleSheet, View } from 'react-native';
import {
  GestureDetector,
  useCompetingGestures,
  useExclusiveGestures,
  usePanGesture,
  usePinchGesture,
  useTapGesture,
} from 'react-native-gesture-handler';
import {
  DOUBLE_TAP_DELAY,
  DRAG_SLOP,
  type PanMovement,
  type PinchMovement,
  type Point,
  TAP_SLOP,
  type ZoomGestureDetectorProps,
  type ZoomGestureListeners,
} from './zoomGestureTypes';

/** Detects pinches, drags, taps and double taps on its only child. */
export function ZoomGestureDetector({
  drag,
  onPinch,
  onPan,
  onTap,
  onDoubleTap,
  children,
}: ZoomGestureDetectorProps) {
  const lastPinch = useRef<PinchMovement>({ from: ORIGIN, to: ORIGIN, scale: 1 });
  const firstScale = useRef(1);
  const pinch = usePinchGesture({
    onActivate({ focalX: x, focalY: y, scale }) {
      // Measure the scale from here, as the fingers have already moved before the library recognizes the pinch.
      firstScale.current = scale;
      lastPinch.current = { from: { x, y }, to: { x, y }, scale: 1 };
      onPinch.start();
    },
    onUpdate({ focalX: x, focalY: y, scale, numberOfPointers }) {
      // Ignore the event if only one finger is left: the focal point has jumped to that finger.
      if (numberOfPointers < 2) return;
      lastPinch.current = { ...lastPinch.current, to: { x, y }, scale: scale / firstScale.current };
      onPinch.move(lastPinch.current);
    },
    onDeactivate: () => onPinch.end(lastPinch.current),
  });
  const start = useRef(ORIGIN);
  const toPanMovement = ({
    translationX,
    translationY,
    velocityX,
    velocityY,
  }: PanEvent): PanMovement => ({
    translation: { x: translationX - start.current.x, y: translationY - start.current.y },
    velocity: { x: velocityX, y: velocityY },
  });
  const pan = usePanGesture({
    enabled: drag.isEnabled,
    maxPointers: 1,
    ...getPanThresholds(drag.pageSwipes),
    onActivate({ translationX, translationY }) {
      start.current = { x: translationX, y: translationY };
      onPan.start();
    },
    onUpdate: (event) => onPan.move(toPanMovement(event)),
    onDeactivate: (event) => onPan.end(toPanMovement(event)),
  });
  const doubleTap = useTapGesture({
    numberOfTaps: 2,
    maxDelay: DOUBLE_TAP_DELAY,
    maxDistance: 3 * TAP_SLOP,
    onActivate: ({ x, y }) => onDoubleTap({ x, y }),
  });
  const tap = useTapGesture({ maxDistance: TAP_SLOP, onActivate: onTap });
  const gesture = useCompetingGestures(pinch, pan, useExclusiveGestures(doubleTap, tap));
  return (
    <View style={styles.container}>
      <GestureDetector gesture={gesture}>{children}</GestureDetector>
    </View>
  );
}

/** Returns the distances at which a drag starts or fails. They are short, so that the image reacts before the pager. */
function getPanThresholds({ back, forward }: ZoomGestureListeners['drag']['pageSwipes']) {
  const activeOffsetY: [number, number] = [-DRAG_SLOP, DRAG_SLOP];
  if (back && forward)
    return { activeOffsetY, failOffsetX: [-TAP_SLOP, TAP_SLOP] as [number, number] };
  if (back) return { activeOffsetY, activeOffsetX: -DRAG_SLOP, failOffsetX: DRAG_SLOP };
  if (forward) return { activeOffsetY, activeOffsetX: DRAG_SLOP, failOffsetX: -DRAG_SLOP };
  return { activeOffsetY, activeOffsetX: activeOffsetY };
}

type PanEvent = Record<'translationX' | 'translationY' | 'velocityX' | 'velocityY', number>;

const ORIGIN: Point = { x: 0, y: 0 };

const styles = StyleSheet.create({ container: { flex: 1 } });
