/*
 * Centres a text and an optional icon in an area whose height the caller chooses, and exports the
 * text on its own as well.
 */
import { Image, StyleSheet, Text, View } from 'react-native';
import type { Picture } from '@/Platform/pictures';
import { Colors } from '@/Themes/Colors';
import { CommonStyles } from '@/Themes/CommonStyles';
import { Metrics } from '@/Themes/Metrics';

/**
 * `height` is required because the area centres its content vertically and has no height of its
 * own.
 */
type Props = { text: string; icon?: Picture; height: number };

/** Stands where transactions would be, and says why there are none. */
export const Notice = ({ text, icon, height }: Props) => (
  <View style={[styles.area, { height }]}>
    {icon !== undefined && <Image source={icon} style={styles.icon} />}
    <NoticeText text={text} />
  </View>
);

/**
 * Keeps its size when the user enlarges the system font.
 */
export const NoticeText = ({ text }: { text: string }) => (
  <Text allowFontScaling={false} style={styles.text}>
    {text}
  </Text>
);

const styles = StyleSheet.create({
  area: {
    alignItems: 'center',
    justifyContent: 'center',
    paddingHorizontal: Metrics.spaceHorizontal,
  },
  icon: { width: 64, height: 64, marginBottom: Metrics.spaceVertical },
  text: { ...CommonStyles.display18Guidance, color: Colors.steel3 },
});
