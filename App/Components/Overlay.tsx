import { type ReactNode, useEffect, useEffectEvent, useState } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { onBackButton } from '@/Platform/Input/backButton';
import { Dialog, type DialogProps } from './Dialog';
import { InertView } from './InertView';
import { pushOverlay, useIsCoveredByOverlay, useIsTopOverlay } from './overlayStack';

type Props = Pick<DialogProps, 'role' | 'label'> & {
  /** Pass false as soon as the closing animation starts, although the overlay is still visible. */
  isOpen: boolean;
  /** Called when the user presses the back button. While the overlay is open, the button doesn't navigate back. */
  onBack?: () => void;
  style?: StyleProp<ViewStyle>;
  children: ReactNode;
};

/** The base component of alerts, sheets and other overlays. Makes the content behind the overlay inert. */
export function Overlay({ isOpen, onBack, style, children, ...dialog }: Props) {
  const [overlay] = useState(() => ({}));
  const isCovered = useIsCoveredByOverlay(overlay);
  const isOnTop = useIsTopOverlay(overlay);
  const goBack = useEffectEvent(() => onBack?.());
  useEffect(() => {
    if (!isOpen) return;
    const cleanups = [
      pushOverlay(overlay),
      onBackButton(() => {
        goBack();
        return true;
      }),
    ];
    return () => {
      for (const cleanup of cleanups) cleanup();
    };
  }, [isOpen, overlay]);
  return (
    <View
      accessibilityViewIsModal={isOpen}
      style={[styles.overlay, { pointerEvents: isOpen ? 'auto' : 'box-only' }, style]}
    >
      <InertView isInert={!isOpen || isCovered} style={styles.content}>
        <Dialog {...dialog} isOnTop={isOnTop}>
          {children}
        </Dialog>
      </InertView>
    </View>
  );
}

/** Wraps the screens. While an overlay is open, keyboard and screen reader can't reach the screens. */
export const ContentBehindOverlays = ({ children }: { children: ReactNode }) => (
  <InertView isInert={useIsCoveredByOverlay()} style={styles.content}>
    {children}
  </InertView>
);

const styles = StyleSheet.create({
  overlay: StyleSheet.absoluteFill,
  content: { flex: 1 },
});
