import { type ComponentProps, type ReactNode, useRef } from 'react';
import { Animated, StyleSheet, TouchableWithoutFeedback, View } from 'react-native';
import { Portal } from '@/Platform/Dialogs/Portal';
import { useIsScreenVisible } from '@/Platform/visibility';
import { Overlay } from './Overlay';
import { useOpenCloseAnimation } from './useOpenCloseAnimation';

/** Duration of the fade, in milliseconds. */
export const MODAL_ANIMATION = 200;

type Props = Pick<ComponentProps<typeof Overlay>, 'role' | 'label'> & {
  isOpen: boolean;
  children: ReactNode;
  onBack?: () => void;
  onPressOutside?: () => void;
  backdropOpacity?: number;
  /** Set this if a screen renders the modal. The modal then also covers the header and the tab bar. */
  isInsideScreen?: boolean;
};

/** A centered modal with a backdrop. It fades in over the whole app. */
export function ModalBox({
  isOpen: isRequested,
  children,
  onBack,
  onPressOutside,
  backdropOpacity = 0.5,
  isInsideScreen = false,
  ...dialog
}: Props) {
  const isOpen = useIsScreenVisible() && isRequested;
  const { progress, isVisible } = useOpenCloseAnimation(isOpen, MODAL_ANIMATION);
  // Keep the last children during the fade-out, because the parent may have removed them already.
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
  // During the fade-out, the back button has no effect.
  return isInsideScreen ? <Portal onBack={isOpen ? onBack : undefined}>{box}</Portal> : box;
}

const styles = StyleSheet.create({
  box: { flex: 1, alignItems: 'center', justifyContent: 'center' },
  backdrop: { ...StyleSheet.absoluteFill, backgroundColor: 'black' },
});
