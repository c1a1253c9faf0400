import { StyleSheet, View } from 'react-native';
import { Colors } from '@/Themes/Colors';
import { Spinner } from './Spinner';

/** Covers its parent view with a spinner. Render it last in that view. */
export const InlineLoadingOverlay = ({ opacity = 0.6 }: { opacity?: number }) => (
  <View accessibilityViewIsModal style={[styles.overlay, { opacity }]}>
    <Spinner size="large" color={Colors.white} />
  </View>
);

const styles = StyleSheet.create({
  overlay: {
    ...StyleSheet.absoluteFill,
    justifyContent: 'center',
    backgroundColor: Colors.black1,
  },
});
