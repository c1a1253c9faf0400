/*
 * Fills the place of the transaction list with a centred message, plus an icon and a retry button
 * if the caller provides them.
 */
import { Image, StyleSheet, Text, View } from 'react-native';
import { useTranslate } from '@/I18n/translator';
import type { BundledImage } from '@/Platform/Media/bundledImages';
import { Colors } from '@/Themes/Colors';
import { CommonStyles } from '@/Themes/CommonStyles';
import { Metrics } from '@/Themes/Metrics';
import { WideButton } from '../WideButton';

/**
 * Pass `onRetry` for errors only: without it there is no button, which suits an empty list, where
 * a retry has nothing to repair. `height` gives the area the space in which its content is
 * centred.
 */
type Props = { text: string; icon?: BundledImage; height: number; onRetry?: () => void };

/** Explains why there are no transactions: the list is empty or an error has occurred. */
export function StatusMessage({ text, icon, height, onRetry }: Props) {
  const t = useTranslate();
  return (
    <View style={[styles.area, { height }]}>
      {icon !== undefined && <Image source={icon} style={styles.icon} />}
      <StatusText text={text} />
      {onRetry && (
        <WideButton text={t('accountMerge.retry')} style={styles.button} onPress={onRetry} />
      )}
    </View>
  );
}

/**
 * Exported separately for places that need the same text style without the area around it.
 */
export const StatusText = ({ text }: { text: string }) => (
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
  button: { marginTop: Metrics.spaceVertical },
  text: { ...CommonStyles.display18Guidance, color: Colors.steel3 },
});
