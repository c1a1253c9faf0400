import { type ReactNode, useEffect, useEffectEvent, useRef, useState } from 'react';
import { Animated, StyleSheet, View } from 'react-native';
import { nativeDriver } from '@/Platform/Display/nativeDriver';
import { ZoomGestureDetector } from '@/Platform/Input/ZoomGestureDetector';
import {
  applyDragResistance,
  clampTransform,
  getAllowedPagingDirections,
  INITIAL_TRANSFORM,
  type Point,
  scaleAroundPoint,
  shouldCloseOnPinch,
  type Transform,
  toggleZoom,
  translateTransform,
  type ZoomLayout,
} from './zoom';

export type ZoomViewProps = {
  layout: ZoomLayout;
  /** Whether this is the current page. The zoom is reset when the user leaves the page. */
  isCurrent: boolean;
  /** `isLocked` is true if swipes move the zoomed image, and false if swipes change the page. */
  onPagingLockChange: (isLocked: boolean) => void;
  onTap: () => void;
  onPinchClose: () => void;
  children: ReactNode;
};

/** In seconds. The longer this time, the further the image moves on after a drag. */
const MOMENTUM = 0.15;

/** Zooms and moves its child with pinches, drags and double taps. */
export function ZoomView({
  layout,
  isCurrent,
  onPagingLockChange,
  onTap,
  onPinchClose,
  children,
}: ZoomViewProps) {
  const { values, getStart, getCurrent, startGesture, setTransform, animateTo } =
    useAnimatedImageTransform();
  // The transform after the last gesture. Not updated during a gesture, as each update re-renders the page.
  const [settled, setSettled] = useState(INITIAL_TRANSFORM);
  const settle = (transform: Transform) => {
    animateTo(transform);
    setSettled(transform);
    const { back, forward } = getAllowedPagingDirections(transform, layout);
    onPagingLockChange(!back && !forward);
  };
  const reset = useEffectEvent(() => {
    setTransform(INITIAL_TRANSFORM);
    setSettled(INITIAL_TRANSFORM);
    onPagingLockChange(false);
  });
  useEffect(() => (isCurrent ? () => reset() : undefined), [isCurrent]);

  const { width, height } = layout.viewport;
  const fromCenter = ({ x, y }: Point) => ({ x: x - width / 2, y: y - height / 2 });
  return (
    <ZoomGestureDetector
      drag={{
        isEnabled: settled.scale > 1,
        pageSwipes: getAllowedPagingDirections(settled, layout),
      }}
      onPinch={{
        start: startGesture,
        move({ from, to, scale }) {
          const start = getStart();
          setTransform(
            scaleAroundPoint(start, start.scale * scale, fromCenter(from), fromCenter(to)),
          );
        },
        end({ to }) {
          if (shouldCloseOnPinch(getCurrent())) onPinchClose();
          else settle(clampTransform(getCurrent(), layout, fromCenter(to)));
        },
      }}
      onPan={{
        start: startGesture,
        move: ({ translation }) =>
          setTransform(applyDragResistance(translateTransform(getStart(), translation), layout)),
        end: ({ velocity }) =>
          settle(clampTransform(translateTransform(getCurrent(), velocity, MOMENTUM), layout)),
      }}
      onTap={onTap}
      onDoubleTap={(point) => settle(toggleZoom(settled, layout, fromCenter(point)))}
    >
      <View style={styles.viewport}>
        <Animated.View
          style={{
            transform: [
              { translateX: values.x },
              { translateY: values.y },
              { scale: values.scale },
            ],
          }}
        >
          {children}
        </Animated.View>
      </View>
    </ZoomGestureDetector>
  );
}

const transformKeys = ['x', 'y', 'scale'] as const;

/** Stores the current transform in animated values. Also stores the transform at the start of a gesture. */
function useAnimatedImageTransform() {
  const [values] = useState(() => ({
    x: new Animated.Value(INITIAL_TRANSFORM.x),
    y: new Animated.Value(INITIAL_TRANSFORM.y),
    scale: new Animated.Value(INITIAL_TRANSFORM.scale),
  }));
  const currentRef = useRef(INITIAL_TRANSFORM);
  const startRef = useRef(INITIAL_TRANSFORM);
  return {
    values,
    getCurrent: () => currentRef.current,
    getStart: () => startRef.current,
    /** Stops a running animation, and stores the transform at which the gesture starts. */
    startGesture() {
      startRef.current = currentRef.current;
      for (const key of transformKeys) {
        // With the native driver, the final value arrives asynchronously.
        values[key].stopAnimation((value) => {
          startRef.current = { ...startRef.current, [key]: value };
        });
      }
    },
    setTransform(transform: Transform) {
      currentRef.current = transform;
      for (const key of transformKeys) values[key].setValue(transform[key]);
    },
    animateTo(transform: Transform) {
      currentRef.current = transform;
      const spring = { speed: 16, bounciness: 0, ...nativeDriver };
      Animated.parallel(
        transformKeys.map((key) =>
          Animated.spring(values[key], { toValue: transform[key], ...spring }),
        ),
      ).start();
    },
  };
}

const styles = StyleSheet.create({
  viewport: { flex: 1, alignItems: 'center', justifyContent: 'center', overflow: 'hidden' },
});
