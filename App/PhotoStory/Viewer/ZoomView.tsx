import { type ReactNode, useEffect, useEffectEvent, useRef, useState } from 'react';
import { Animated, StyleSheet, View } from 'react-native';
import { nativeDriver } from '@/Platform/Display/nativeDriver';
import { ZoomGestureDetector } from '@/Platform/Input/ZoomGestureDetector';
import {
  atRest,
  edges,
  enlarged,
  FITTED,
  type Framed,
  isSmall,
  moved,
  type Place,
  type Point,
  soft,
  tappedTwice,
} from './zoom';

export type ZoomViewProps = {
  framed: Framed;
  /** The reader looks at it. One that he has left fits into its frame again. */
  isCurrent: boolean;
  /** The picture is so large that swipes move it and turn no page. */
  onHold: (isHeld: boolean) => void;
  onTap: () => void;
  onPinchedSmall: () => void;
  children: ReactNode;
};

/** In seconds: so long a picture goes on when the finger has left it. */
const MOMENTUM = 0.15;

/** Enlarges its child under the reader's fingers. */
export function ZoomView({
  framed,
  isCurrent,
  onHold,
  onTap,
  onPinchedSmall,
  children,
}: ZoomViewProps) {
  const { values, from, now, grab, put, slide } = useMotion();
  // React learns where the picture rests; the steps of a gesture pass it by.
  const [resting, setResting] = useState(FITTED);
  const rest = (place: Place) => {
    slide(place);
    setResting(place);
    const { back, forward } = edges(place, framed);
    onHold(!back && !forward);
  };
  const letGo = useEffectEvent(() => {
    put(FITTED);
    setResting(FITTED);
    onHold(false);
  });
  useEffect(() => (isCurrent ? () => letGo() : undefined), [isCurrent]);

  const { width, height } = framed.frame;
  const fromMiddle = ({ x, y }: Point) => ({ x: x - width / 2, y: y - height / 2 });
  return (
    <ZoomGestureDetector
      drag={{ isEnabled: resting.scale > 1, pageSwipes: edges(resting, framed) }}
      onPinch={{
        start: grab,
        move: ({ from: before, to, scale }) =>
          put(enlarged(from(), from().scale * scale, fromMiddle(before), fromMiddle(to))),
        end({ to }) {
          if (isSmall(now())) onPinchedSmall();
          else rest(atRest(now(), framed, fromMiddle(to)));
        },
      }}
      onPan={{
        start: grab,
        move: ({ translation }) => put(soft(moved(from(), translation), framed)),
        end: ({ velocity }) => rest(atRest(moved(now(), velocity, MOMENTUM), framed)),
      }}
      onTap={onTap}
      onDoubleTap={(at) => rest(tappedTwice(resting, framed, fromMiddle(at)))}
    >
      <View style={styles.frame}>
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

const sides = ['x', 'y', 'scale'] as const;

/** Where the picture is, and was when the fingers came. */
function useMotion() {
  const [values] = useState(() => ({
    x: new Animated.Value(FITTED.x),
    y: new Animated.Value(FITTED.y),
    scale: new Animated.Value(FITTED.scale),
  }));
  const now = useRef(FITTED);
  const from = useRef(FITTED);
  return {
    values,
    now: () => now.current,
    from: () => from.current,
    /** Stops a picture that still slides. Phones tell a moment later how far it came. */
    grab() {
      from.current = now.current;
      for (const side of sides) {
        values[side].stopAnimation((value) => {
          from.current = { ...from.current, [side]: value };
        });
      }
    },
    put(place: Place) {
      now.current = place;
      for (const side of sides) values[side].setValue(place[side]);
    },
    slide(place: Place) {
      now.current = place;
      const spring = { speed: 16, bounciness: 0, ...nativeDriver };
      Animated.parallel(
        sides.map((side) => Animated.spring(values[side], { toValue: place[side], ...spring })),
      ).start();
    },
  };
}

const styles = StyleSheet.create({
  frame: { flex: 1, alignItems: 'center', justifyContent: 'center', overflow: 'hidden' },
});
