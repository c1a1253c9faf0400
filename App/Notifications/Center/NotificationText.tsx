import type { ReactNode } from 'react';
import { Text, type TextProps } from 'react-native';

type Props = { text: ReactNode; style: TextProps['style']; lines?: number };

/** A text that ignores the system's font size. Renders nothing if `text` is empty. */
export const NotificationText = ({ text, style, lines = 2 }: Props) =>
  text ? (
    <Text allowFontScaling={false} numberOfLines={lines} style={style}>
      {text}
    </Text>
  ) : null;
