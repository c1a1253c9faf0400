import { type ReactNode, useRef } from 'react';
import { StyleSheet, View } from 'react-native';
import {
  GestureDetector,
  useCompetingGestures,
  useExclusiveGestures,
  usePanGesture,
  usePinchGesture,
  useTapGesture,
} from 'react-native-gesture-handler';
import { type TouchAction, touchActionProps } from './touchAction';

export type Point = { x: number; y: number };

/** Two fingers: the point between them, then and now, and how many times farther apart they are. */
type Pinched = { from: Point; to: Point; scale: number };
/** One finger: its way, and its speed in points a second. */
type Panned = { by: Point; speed: Point };

type Listener<Moved> = {
  start: () => void;
  move: (moved: Moved) => void;
  end: (moved: Moved) => void;
};

type ZoomTouchesProps = {
  /** Whether a single finger drags. Swipes to these sides are left to the pages around all the same. */
  drag: { isOn: boolean; leaves: { back: boolean; on: boolean } };
  onPinch: Listener<Pinched>;
  onPan: Listener<Panned>;
  /** Comes when no second tap can follow any more. */
  onTap: () => void;
  onDoubleTap: (at: Point) => void;
  children: ReactNode;
};

/** In milliseconds: a second tap that comes later is one of its own. */
const SECOND_TAP = 250;
/** In points: a finger that moves farther does not tap, but drags. */
const REST = 10;
const SLACK = REST / 2;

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
      pinched.current = { ...pinched.current, to: { x, y }, scale: scale / firstScale.current };
      onPinch.move(pinched.current);
    },
    onDeactivate: () => onPinch.end(pinched.current),
  });
  const start = useRef(nowhere);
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
  const gesture = useCompetingGestures(pinch, pan, useExclusiveGestures(doubleTap, tap));
  return (
    <View style={styles.whole} {...touchActionProps(touchActionOf(drag))}>
      <GestureDetector gesture={gesture}>{children}</GestureDetector>
    </View>
  );
}

function touchActionOf({ isOn, leaves: { back, on } }: ZoomTouchesProps['drag']): TouchAction {
  if (!isOn || (back && on)) return 'pan-x';
  if (back) return 'pan-left';
  return on ? 'pan-right' : 'none';
}

/** The ways on which a finger drags; it has to begin before the pages around it do. */
function waysOf({ back, on }: ZoomTouchesProps['drag']['leaves']) {
  const activeOffsetY: [number, number] = [-SLACK, SLACK];
  if (back && on) return { activeOffsetY, failOffsetX: [-REST, REST] as [number, number] };
  if (back) return { activeOffsetY, activeOffsetX: -SLACK, failOffsetX: SLACK };
  if (on) return { activeOffsetY, activeOffsetX: SLACK, failOffsetX: -SLACK };
  return { activeOffsetY, activeOffsetX: activeOffsetY };
}

type PanEvent = Record<'translationX' | 'translationY' | 'velocityX' | 'velocityY', number>;

const nowhere: Point = { x: 0, y: 0 };

const styles = StyleSheet.create({ whole: { flex: 1 } });
