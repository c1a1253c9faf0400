import { StyleSheet, View } from 'react-native';
import { RemoteImage } from '@/Components/Images/RemoteImage';
import { useTranslate } from '@/I18n/translator';
import { Metrics } from '@/Themes/Metrics';

type Props = { uri: string; label: 'comment' | 'suggestArticles' };

/** A section heading that is an image, different for each programme. Without an image, the space stays empty. */
export function SectionHeaderImage({ uri, label }: Props) {
  const t = useTranslate();
  if (!uri) return <View style={styles.image} />;
  return <RemoteImage source={{ uri }} style={styles.image} accessibilityLabel={t(label)} />;
}

const styles = StyleSheet.create({
  image: { width: '100%', height: Metrics.screenWidth / 7.8125, marginVertical: 8 },
});
