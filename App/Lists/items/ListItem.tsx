import type { ReactNode } from 'react';
import { Pressable } from 'react-native';
import { StyleFactory } from '@/Themes/StyleFactory';
import { useThemeStyle } from '@/Themes/ThemeContext';

type Props = { hasSeparator?: boolean; onPress: () => void; children: ReactNode };

/** The container of a list item. Its height is the same with and without the separator. */
export function ListItem({ hasSeparator = true, onPress, children }: Props) {
  const style = useThemeStyle(styles);
  return (
    <Pressable
      accessible={false}
      onPress={onPress}
      style={[style.container, !hasSeparator && style.hiddenSeparator]}
    >
      {children}
    </Pressable>
  );
}

const styles = StyleFactory.createStyle(({ colors, style }) => ({
  container: style.listItem.container,
  hiddenSeparator: { borderBottomColor: colors.background },
}));
