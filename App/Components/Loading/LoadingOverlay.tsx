import { useEffect } from 'react';
import { Modal, StyleSheet, View } from 'react-native';
import { onBackButton } from '@/Platform/backButton';
import { Colors } from '@/Themes/Colors';
import { Spinner } from './Spinner';

type Props = { isShown: boolean; backgroundOpacity?: number };

/** Covers the whole app while something runs; the back button doesn't close it. */
export function LoadingOverlay({ isShown, backgroundOpacity = 0.6 }: Props) {
  // Phones ask the modal itself; a browser's modal knows no back button.
  useEffect(() => (isShown ? onBackButton(() => true) : undefined), [isShown]);
  return (
    <Modal transparent visible={isShown} onRequestClose={() => {}}>
      <View style={[styles.cover, { opacity: backgroundOpacity }]}>
        <Spinner size="large" color={Colors.white} />
      </View>
    </Modal>
  );
}

const styles = StyleSheet.create({
  cover: {
    ...StyleSheet.absoluteFill,
    justifyContent: 'center',
    backgroundColor: Colors.black1,
  },
});
