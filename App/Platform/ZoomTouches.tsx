/*
 * Turns pinches, one-finger drags, taps and double taps on the child into calls to the listeners
 * in the props. Pinch and drag each store a baseline in refs when they activate, and later updates
 * are measured against it. The gestures compete, so the first to activate wins, and `drag` decides
 * whether and in which directions a drag may begin.
 */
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
  type Panned,
  type Pinched,
  type Point,
  REST,
  SECOND_TAP,
  SLACK,
  type ZoomListeners,
  type ZoomTouchesProps,
} from './zoomTouchRules';

/** Hears the gestures by which pictures are enlarged, anywhere on its one child. */
export function ZoomTouches({
  drag,
  onPinch,
  onPan,
  onTap,
  onDoubleTap,
  children,
}: ZoomTouchesProps) {
  const pinched = useRef<Pinched>({ from: nowhere, to: nowhere, scale: 1 });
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
      // `from` stays where the pinch activated. If it activated at scale 1.1 and the event now
      // says 2.2, the listener gets 2.
      pinched.current = { ...pinched.current, to: { x, y }, scale: scale / firstScale.current };
      onPinch.move(pinched.current);
    },
    // Reports the last values measured with two fingers, as updates with fewer never reach the
    // ref.
    onDeactivate: () => onPinch.end(pinched.current),
  });
  const start = useRef(nowhere);
  // The translation already includes the way to activation. With 12 at activation and 30 now, `by`
  // is 18, so the picture doesn't jump at the start.
  const movedBy = ({ translationX, translationY, velocityX, velocityY }: PanEvent): Panned => ({
    by: { x: translationX - start.current.x, y: translationY - start.current.y },
    speed: { x: velocityX, y: velocityY },
  });
  const pan = usePanGesture({
    enabled: drag.isOn,
    maxPointers: 1,
    ...waysOf(drag.leaves),
    onActivate({ translationX, translationY }) {
      start.current = { x: translationX, y: translationY };
      onPan.start();
    },
    onUpdate: (event) => onPan.move(movedBy(event)),
    onDeactivate: (event) => onPan.end(movedBy(event)),
  });
  const doubleTap = useTapGesture({
    numberOfTaps: 2,
    maxDelay: SECOND_TAP,
    maxDistance: 3 * REST,
    onActivate: ({ x, y }) => onDoubleTap({ x, y }),
  });
  const tap = useTapGesture({ maxDistance: REST, onActivate: onTap });
  // A single tap is reported only once the double tap has failed, so `onTap` can lag by up to
  // `SECOND_TAP`.
  const gesture = useCompetingGestures(pinch, pan, useExclusiveGestures(doubleTap, tap));
  return (
    <View style={styles.whole}>
      <GestureDetector gesture={gesture}>{children}</GestureDetector>
    </View>
  );
}

/** The ways on which a finger drags; it has to begin before the pages around it do. */
function waysOf({ back, on }: ZoomListeners['drag']['leaves']) {
  const activeOffsetY: [number, number] = [-SLACK, SLACK];
  // Sideways movement beyond `REST` fails the drag here, so only a mostly vertical one activates.
  if (back && on) return { activeOffsetY, failOffsetX: [-REST, REST] as [number, number] };
  // Moving left past `SLACK` activates the drag, moving right past it fails it. The next case
  // mirrors this.
  if (back) return { activeOffsetY, activeOffsetX: -SLACK, failOffsetX: SLACK };
  if (on) return { activeOffsetY, activeOffsetX: SLACK, failOffsetX: -SLACK };
  return { activeOffsetY, activeOffsetX: activeOffsetY };
}

type PanEvent = Record<'translationX' | 'translationY' | 'velocityX' | 'velocityY', number>;

const nowhere: Point = { x: 0, y: 0 };

const styles = StyleSheet.create({ whole: { flex: 1 } });
