/*
 * Draws a play icon on a coloured plate in the bottom left corner of its parent.
 */
import { Image, StyleSheet, View } from 'react-native';
import { Colors } from '@/Themes/Colors';
import { Images } from '@/Themes/Images';

/** The play icon on the thumbnail of a video. */
export const PlayBadge = ({ color = Colors.bgBlue }: { color?: string }) => (
  <View style={[styles.badge, { backgroundColor: color }]}>
    <Image source={Images.btnPlayRect} style={styles.icon} />
  </View>
);

/**
 * The icon is as high as the badge, so only horizontal centring is needed: (72 − 48) / 2 leaves 12
 * points on either side.
 */
const styles = StyleSheet.create({
  badge: {
    position: 'absolute',
    left: 8,
    bottom: 8,
    width: 72,
    height: 48,
    alignItems: 'center',
    borderRadius: 2,
  },
  icon: { width: 48, height: 48 },
});
