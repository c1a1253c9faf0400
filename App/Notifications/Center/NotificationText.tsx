import type { ReactNode } from 'react';
import { Text, type TextProps } from 'react-native';

type Props = { text: ReactNode; style: TextProps['style']; lines?: number };

/** A text that the system's font size leaves alone. Without one nothing is drawn. */
export const NotificationText = ({ text, style, lines = 2 }: Props) =>
  text ? (
    <Text allowFontScaling={false} numberOfLines={lines} style={style}>
      {text}
    </Text>
  ) : null;
