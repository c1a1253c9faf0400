import { Text, View } from 'react-native';
import { testProps } from '@/Components/testProps';
import { os } from '@/Platform/os';
import { Metrics } from '@/Themes/Metrics';
import { StyleFactory } from '@/Themes/StyleFactory';
import { useThemeStyle } from '@/Themes/ThemeContext';

type Props = {
  title: string;
  url?: string;
  /** Number of header buttons. The title leaves space for the buttons. */
  buttons: number;
};

/** The page's title in the header, with the URL of an untrusted page below it. */
export function WebViewTitle({ title, url, buttons }: Props) {
  const style = useThemeStyle(styles);
  const width = Metrics.screenWidth - buttons * BUTTON_WIDTH;
  return (
    <View style={[style.container, { width }]} {...testProps('webview-title-container')}>
      <Text allowFontScaling={false} numberOfLines={1} style={style.title}>
        {title}
      </Text>
      {url ? (
        <Text allowFontScaling={false} numberOfLines={1} style={style.url}>
          {url}
        </Text>
      ) : null}
    </View>
  );
}

const textAlign = os === 'ios' ? 'center' : 'left';
const BUTTON_WIDTH = 64;

const styles = StyleFactory.createStyle(({ style }) => ({
  container: { justifyContent: 'center' },
  title: { ...style.h3, textAlign },
  url: { ...style.p3Dim, textAlign },
}));
