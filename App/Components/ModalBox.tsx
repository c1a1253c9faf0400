import { type ComponentProps, type ReactNode, useRef } from 'react';
import { Animated, StyleSheet, TouchableWithoutFeedback, View } from 'react-native';
import { Portal } from '@/Platform/Dialogs/Portal';
import { useIsVisible } from '@/Platform/visibility';
import { Overlay } from './Overlay';
import { useOpenCloseAnimation } from './useOpenCloseAnimation';

/** How long a box takes to come and to go. */
export const MODAL_ANIMATION = 200;

type Props = Pick<ComponentProps<typeof Overlay>, 'role' | 'label'> & {
  isOpen: boolean;
  children: ReactNode;
  onBack?: () => void;
  onPressOutside?: () => void;
  backdropOpacity?: number;
  /** It lies over everything all the same, while the reader is on that screen. */
  isInsideScreen?: boolean;
};

/** Fades in over the whole app, with its content in the middle. */
export function ModalBox({
  isOpen: isWanted,
  children,
  onBack,
  onPressOutside,
  backdropOpacity = 0.5,
  isInsideScreen = false,
  ...dialog
}: Props) {
  const isOpen = useIsVisible() && isWanted;
  const { progress, isVisible } = useOpenCloseAnimation(isOpen, MODAL_ANIMATION);
  // What was shown last stays while the box fades, though its owner has forgotten it.
  const content = useRef(children);
  if (isOpen) content.current = children;

  if (!isVisible) return null;
  const box = (
    <Overlay isOpen={isOpen} onBack={onBack} {...dialog}>
      <Animated.View style={[styles.box, { opacity: progress }]}>
        <TouchableWithoutFeedback accessible={false} focusable={false} onPress={onPressOutside}>
          <View style={[styles.backdrop, { opacity: backdropOpacity }]} />
        </TouchableWithoutFeedback>
        {content.current}
      </Animated.View>
    </Overlay>
  );
  // It stays while it fades, and would still answer.
  return isInsideScreen ? <Portal onBack={isOpen ? onBack : undefined}>{box}</Portal> : box;
}

const styles = StyleSheet.create({
  box: { flex: 1, alignItems: 'center', justifyContent: 'center' },
  backdrop: { ...StyleSheet.absoluteFill, backgroundColor: 'black' },
});
