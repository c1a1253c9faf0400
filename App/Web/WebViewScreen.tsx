import { StyleSheet, View } from 'react-native';
import { useScreen } from '@/Navigation/useNavigation';
import { EmbeddedPage } from '@/Platform/embeddedPage';
import { Metrics } from '@/Themes/Metrics';
import { generateHtml } from './generateHtml';

/** A web page, or a piece of one that an article carries. */
export function WebViewScreen() {
  const { url, scriptTag, title = '' } = useScreen<'WebView'>().params ?? {};
  const source = scriptTag ? { html: generateHtml(scriptTag) } : url ? { uri: url } : null;
  return (
    <View style={styles.screen}>
      {source && <EmbeddedPage {...source} title={title} style={styles.page} />}
    </View>
  );
}

const styles = StyleSheet.create({
  // Pages bring dark letters, also when the app is dark.
  screen: { flex: 1, paddingBottom: Metrics.bottomSafeAreaPadding, backgroundColor: 'white' },
  page: { flex: 1 },
});
