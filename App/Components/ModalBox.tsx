import { type ComponentProps, type ReactNode, useRef } from 'react';
import { Animated, StyleSheet, TouchableWithoutFeedback, View } from 'react-native';
import { Layer } from '@/Platform/Layer';
import { useIsSeen } from '@/Platform/WhenSeen';
import { Cover } from './Cover';
import { useComing } from './useComing';

/** How long a box takes to come and to go. */
export const MODAL_ANIMATION = 200;

type Props = Pick<ComponentProps<typeof Cover>, 'role' | 'label'> & {
  isOpen: boolean;
  children: ReactNode;
  onBack?: () => void;
  onPressOutside?: () => void;
  backdropOpacity?: number;
  /** It lies over everything all the same, while the reader is on that screen. */
  isWithinScreen?: boolean;
};

/** Fades in over the whole app, with its content in the middle. */
export function ModalBox({
  isOpen: isWanted,
  children,
  onBack,
  onPressOutside,
  backdropOpacity = 0.5,
  isWithinScreen = false,
  ...dialog
}: Props) {
  const isOpen = useIsSeen() && isWanted;
  const { presence, isDrawn } = useComing(isOpen, MODAL_ANIMATION);
  // What was shown last stays while the box fades, though its owner has forgotten it.
  const content = useRef(children);
  if (isOpen) content.current = children;

  if (!isDrawn) return null;
  const box = (
    <Cover isOpen={isOpen} onBack={onBack} {...dialog}>
      <Animated.View style={[styles.box, { opacity: presence }]}>
        <TouchableWithoutFeedback accessible={false} focusable={false} onPress={onPressOutside}>
          <View style={[styles.backdrop, { opacity: backdropOpacity }]} />
        </TouchableWithoutFeedback>
        {content.current}
      </Animated.View>
    </Cover>
  );
  // It stays while it fades, and would still answer.
  return isWithinScreen ? <Layer onBack={isOpen ? onBack : undefined}>{box}</Layer> : box;
}

const styles = StyleSheet.create({
  box: { flex: 1, alignItems: 'center', justifyContent: 'center' },
  backdrop: { ...StyleSheet.absoluteFill, backgroundColor: 'black' },
});
