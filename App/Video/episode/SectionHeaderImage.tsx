import { StyleSheet, View } from 'react-native';
import { RemoteImage } from '@/Components/Images/RemoteImage';
import { useTranslate } from '@/I18n/translator';
import { Metrics } from '@/Themes/Metrics';

type Props = { uri: string; label: 'comment' | 'suggestArticles' };

/** The heading of a section, as the programme has painted it. */
export function SectionHeaderImage({ uri, label }: Props) {
  const t = useTranslate();
  if (!uri) return <View style={styles.picture} />;
  return <RemoteImage source={{ uri }} style={styles.picture} accessibilityLabel={t(label)} />;
}

const styles = StyleSheet.create({
  picture: { width: '100%', height: Metrics.screenWidth / 7.8125, marginVertical: 8 },
});
