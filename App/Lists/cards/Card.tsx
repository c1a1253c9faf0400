import type { ReactNode } from 'react';
import { Pressable, View } from 'react-native';
import { StyleFactory } from '@/Themes/StyleFactory';
import { useThemeStyle } from '@/Themes/ThemeContext';
import { CardFooter } from './CardFooter';
import type { FooterProps } from './cardProps';
import { ItemSeparator } from './ItemSeparator';

type Props = { footer: FooterProps; onPress: () => void; children: ReactNode };

/** The frame of a card: pictures within it have a touch area of their own. */
export function Card({ footer, onPress, children }: Props) {
  const style = useThemeStyle(styles);
  return (
    // The title is what a screen reader finds; the frame around it says nothing of its own.
    <Pressable accessible={false} onPress={onPress}>
      <View style={style.content}>{children}</View>
      <CardFooter {...footer} />
      <ItemSeparator />
    </Pressable>
  );
}

const styles = StyleFactory.createStyle(({ colors }) => ({
  content: { backgroundColor: colors.foreground },
}));
