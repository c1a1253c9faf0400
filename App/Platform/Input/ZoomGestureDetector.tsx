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

/** Hears the gestures by which pictures are enlarged, anywhere on its one child. */
export function ZoomGestureDetector({
  drag,
  onPinch,
  onPan,
  onTap,
  onDoubleTap,
  children,
}: ZoomGestureDetectorProps) {
  const pinched = useRef<PinchMovement>({ from: nowhere, to: nowhere, scale: 1 });
  const firstScale = useRef(1);
  const pinch = usePinchGesture({
    onActivate({ focalX: x, focalY: y, scale }) {
      // Phones count from before they were sure.
      firstScale.current = scale;
      pinched.current = { from: { x, y }, to: { x, y }, scale: 1 };
      onPinch.start();
    },
    onUpdate({ focalX: x, focalY: y, scale, numberOfPointers }) {
      // When one of two fingers leaves, the point between them would jump to the other.
      if (numberOfPointers < 2) return;
      pinched.current = { ...pinched.current, to: { x, y }, scale: scale / firstScale.current };
      onPinch.move(pinched.current);
    },
    onDeactivate: () => onPinch.end(pinched.current),
  });
  const start = useRef(nowhere);
  const movedBy = ({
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
    ...waysOf(drag.pageSwipes),
    onActivate({ translationX, translationY }) {
      start.current = { x: translationX, y: translationY };
      onPan.start();
    },
    onUpdate: (event) => onPan.move(movedBy(event)),
    onDeactivate: (event) => onPan.end(movedBy(event)),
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
    <View style={styles.whole}>
      <GestureDetector gesture={gesture}>{children}</GestureDetector>
    </View>
  );
}

/** The ways on which a finger drags; it has to begin before the pages around it do. */
function waysOf({ back, forward }: ZoomGestureListeners['drag']['pageSwipes']) {
  const activeOffsetY: [number, number] = [-DRAG_SLOP, DRAG_SLOP];
  if (back && forward)
    return { activeOffsetY, failOffsetX: [-TAP_SLOP, TAP_SLOP] as [number, number] };
  if (back) return { activeOffsetY, activeOffsetX: -DRAG_SLOP, failOffsetX: DRAG_SLOP };
  if (forward) return { activeOffsetY, activeOffsetX: DRAG_SLOP, failOffsetX: -DRAG_SLOP };
  return { activeOffsetY, activeOffsetX: activeOffsetY };
}

type PanEvent = Record<'translationX' | 'translationY' | 'velocityX' | 'velocityY', number>;

const nowhere: Point = { x: 0, y: 0 };

const styles = StyleSheet.create({ whole: { flex: 1 } });
