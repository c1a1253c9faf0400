import { type ReactNode, useEffect, useEffectEvent, useState } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { onBackButton } from '@/Platform/Input/backButton';
import { Dialog, type DialogProps } from './Dialog';
import { InertView } from './InertView';
import { lay, useIsCovered, useIsOnTop } from './overlayStack';

type Props = Pick<DialogProps, 'role' | 'label'> & {
  /** It may still be seen when it isn't: it leaves. */
  isOpen: boolean;
  /** Android's back button reaches nothing else while it is open. */
  onBack?: () => void;
  style?: StyleProp<ViewStyle>;
  children: ReactNode;
};

/**
 * Whatever comes to lie over the screens and goes again: alerts, sheets, receipts. It takes all touches until
 * it is gone, and does nothing with them once it leaves. What lies below is out of reach meanwhile, for
 * keyboard and screen reader too.
 */
export function Overlay({ isOpen, onBack, style, children, ...dialog }: Props) {
  const [cover] = useState(() => ({}));
  const isCovered = useIsCovered(cover);
  const isOnTop = useIsOnTop(cover);
  const goBack = useEffectEvent(() => onBack?.());
  useEffect(() => {
    if (!isOpen) return;
    const endings = [
      lay(cover),
      onBackButton(() => {
        goBack();
        return true;
      }),
    ];
    return () => {
      for (const end of endings) end();
    };
  }, [isOpen, cover]);
  return (
    <View
      accessibilityViewIsModal={isOpen}
      style={[styles.cover, { pointerEvents: isOpen ? 'auto' : 'box-only' }, style]}
    >
      <InertView isInert={!isOpen || isCovered} style={styles.content}>
        <Dialog {...dialog} isOnTop={isOnTop}>
          {children}
        </Dialog>
      </InertView>
    </View>
  );
}

/** Around the screens, for which the same holds as below a cover. */
export const BehindOverlays = ({ children }: { children: ReactNode }) => (
  <InertView isInert={useIsCovered()} style={styles.content}>
    {children}
  </InertView>
);

const styles = StyleSheet.create({
  cover: StyleSheet.absoluteFill,
  content: { flex: 1 },
});
