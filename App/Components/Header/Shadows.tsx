/*
 * Draws one shadow image in two ways: `UpperShadow` lays it over the children without taking up
 * room, and `LowerShadow` places it after them in the layout, which makes the view taller by the
 * shadow's height.
 */
import type { ReactNode } from 'react';
import { Image, type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { Images } from '@/Themes/Images';
import { Metrics } from '@/Themes/Metrics';

/** Renders the children with a header's shadow over their upper edge. */
export function UpperShadow({
  children,
  containerStyle,
}: {
  children: ReactNode;
  containerStyle?: StyleProp<ViewStyle>;
}) {
  // The image has to come after the children, or they would be painted over it.
  return (
    <View style={containerStyle}>
      {children}
      <Image source={Images.shadowUp} resizeMode="stretch" style={[styles.shadow, styles.over]} />
    </View>
  );
}

/** Renders the children with a shadow below them. */
export function LowerShadow({ children }: { children?: ReactNode }) {
  return (
    <View>
      {children}
      <Image source={Images.shadowUp} resizeMode="stretch" style={styles.shadow} />
    </View>
  );
}

const styles = StyleSheet.create({
  shadow: { width: Metrics.screenWidth, height: Metrics.searchHeaderBarShadowHeight },
  over: { position: 'absolute', top: 0, left: 0, right: 0 },
});
