import { Text, View } from 'react-native';
import { testProps } from '@/Components/testProps';
import { os } from '@/Platform/os';
import { Metrics } from '@/Themes/Metrics';
import { StyleFactory } from '@/Themes/StyleFactory';
import { useThemeStyle } from '@/Themes/ThemeContext';

type Props = {
  title: string;
  url?: string;
  /** How many stand beside it. The system's header would let a long title run below them. */
  buttons: number;
};

/** The title of a page in the header; a foreign page has its address below it. */
export function WebViewTitle({ title, url, buttons }: Props) {
  const style = useThemeStyle(styles);
  const width = Metrics.screenWidth - buttons * ROOM_FOR_BUTTON;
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
const ROOM_FOR_BUTTON = 64;

const styles = StyleFactory.createStyle(({ style }) => ({
  container: { justifyContent: 'center' },
  title: { ...style.h3, textAlign },
  url: { ...style.p3Dim, textAlign },
}));
