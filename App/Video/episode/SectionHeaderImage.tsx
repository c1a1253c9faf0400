import { StyleSheet, View } from 'react-native';
import { RemoteImage } from '@/Components/Images/RemoteImage';
import { useTranslate } from '@/I18n/translator';
import { Metrics } from '@/Themes/Metrics';

type Props = { uri: string; label: 'comment' | 'suggestArticles' };

/** The heading of a section, as an image. Each programme has its own images. */
export function SectionHeaderImage({ uri, label }: Props) {
  const t = useTranslate();
  if (!uri) return <View style={styles.image} />;
  return <RemoteImage source={{ uri }} style={styles.image} accessibilityLabel={t(label)} />;
}

const styles = StyleSheet.create({
  image: { width: '100%', height: Metrics.screenWidth / 7.8125, marginVertical: 8 },
});
