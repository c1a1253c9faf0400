import { type ReactNode, useEffect, useRef, useState } from 'react';
import { Animated, StyleSheet, TouchableWithoutFeedback, View } from 'react-native';
import { nativeDriver } from '@/Platform/nativeDriver';

/** How long a box takes to come and to go. */
export const MODAL_ANIMATION = 200;

type Props = {
  isOpen: boolean;
  children: ReactNode;
  onPressOutside?: () => void;
  backdropOpacity?: number;
};

/** Fades in over the view that holds it, with its content in the middle. */
export function ModalBox({ isOpen, children, onPressOutside, backdropOpacity = 0.5 }: Props) {
  const [opacity] = useState(() => new Animated.Value(0));
  const [isDrawn, setIsDrawn] = useState(isOpen);
  if (isOpen && !isDrawn) setIsDrawn(true);
  // What was shown last stays while the box fades, though its owner has forgotten it.
  const content = useRef(children);
  if (isOpen) content.current = children;

  useEffect(() => {
    const toValue = isOpen ? 1 : 0;
    const fade = Animated.timing(opacity, { toValue, duration: MODAL_ANIMATION, ...nativeDriver });
    fade.start(({ finished }) => {
      if (finished) setIsDrawn(isOpen);
    });
    return () => fade.stop();
  }, [isOpen, opacity]);

  if (!isDrawn) return null;
  return (
    <Animated.View
      accessibilityViewIsModal
      style={[styles.cover, { opacity, pointerEvents: isOpen ? 'auto' : 'none' }]}
    >
      <TouchableWithoutFeedback accessible={false} focusable={false} onPress={onPressOutside}>
        <View style={[styles.backdrop, { opacity: backdropOpacity }]} />
      </TouchableWithoutFeedback>
      {content.current}
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  cover: { ...StyleSheet.absoluteFill, alignItems: 'center', justifyContent: 'center' },
  backdrop: { ...StyleSheet.absoluteFill, backgroundColor: 'black' },
});
