import type { ReactNode } from 'react';
import { Pressable } from 'react-native';
import { StyleFactory } from '@/Themes/StyleFactory';
import { useThemeStyle } from '@/Themes/ThemeContext';

type Props = { hasSeparator?: boolean; onPress: () => void; children: ReactNode };

/** The frame of an item. Without its line it keeps its height. */
export function ListItem({ hasSeparator = true, onPress, children }: Props) {
  const style = useThemeStyle(styles);
  return (
    <Pressable
      accessible={false}
      onPress={onPress}
      style={[style.container, !hasSeparator && style.withoutLine]}
    >
      {children}
    </Pressable>
  );
}

const styles = StyleFactory.createStyle(({ colors, style }) => ({
  container: style.listItem.container,
  withoutLine: { borderBottomColor: colors.background },
}));
