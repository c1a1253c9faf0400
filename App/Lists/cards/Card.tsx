import type { ReactNode } from 'react';
import { Pressable, View } from 'react-native';
import { StyleFactory } from '@/Themes/StyleFactory';
import { useThemeStyle } from '@/Themes/ThemeContext';
import { CardFooter } from './CardFooter';
import type { FooterProps } from './cardProps';
import { ItemSeparator } from './ItemSeparator';

type Props = { footer: FooterProps; onPress: () => void; children: ReactNode };

/** The container of all cards. Images inside it handle their own taps. */
export function Card({ footer, onPress, children }: Props) {
  const style = useThemeStyle(styles);
  return (
    // Screen readers skip this element and focus the title inside.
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
