import { Text, View } from 'react-native';
import { testProps } from '@/Components/testProps';
import { os } from '@/Platform/os';
import { Metrics } from '@/Themes/Metrics';
import { StyleFactory } from '@/Themes/StyleFactory';
import { useThemeStyle } from '@/Themes/ThemeContext';

/** The title of a page in the header; a foreign page has its address below it. */
export function WebViewTitle({ title, url }: { title: string; url?: string }) {
  const style = useThemeStyle(styles);
  return (
    <View style={style.container} {...testProps('webview-title-container')}>
      <Text allowFontScaling={false} numberOfLines={1} style={style.title}>
        {title}
      </Text>
      {url && (
        <Text allowFontScaling={false} numberOfLines={1} style={style.url}>
          {url}
        </Text>
      )}
    </View>
  );
}

const textAlign = os === 'ios' ? 'center' : 'left';
const ROOM_FOR_BUTTONS = 2 * 64;

const styles = StyleFactory.createStyle(({ style }) => ({
  // The system's header would let a long title run below its buttons.
  container: { width: Metrics.screenWidth - ROOM_FOR_BUTTONS, justifyContent: 'center' },
  title: { ...style.h3, textAlign },
  url: { ...style.p3Dim, textAlign },
}));
