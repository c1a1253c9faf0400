import { StyleSheet, View } from 'react-native';
import { Colors } from '@/Themes/Colors';
import { Spinner } from './Spinner';

/** Covers what is drawn before it in the same view while something runs. */
export const InlineLoadingOverlay = ({ opacity = 0.6 }: { opacity?: number }) => (
  <View accessibilityViewIsModal style={[styles.cover, { opacity }]}>
    <Spinner size="large" color={Colors.white} />
  </View>
);

const styles = StyleSheet.create({
  cover: {
    ...StyleSheet.absoluteFill,
    justifyContent: 'center',
    backgroundColor: Colors.black1,
  },
});
