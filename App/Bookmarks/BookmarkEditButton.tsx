/*
 * Renders a header button that reads "cancel" while editing and "edit" otherwise. It keeps no
 * state: the parent owns `isEditing` and has to change it in `onPress`.
 */
import { Text } from 'react-native';
import { HeaderButton } from '@/Components/Header/HeaderButton';
import { useTranslate } from '@/I18n/translator';
import { StyleFactory } from '@/Themes/StyleFactory';
import { useThemeStyle } from '@/Themes/ThemeContext';

type Props = { isEditing: boolean; onPress: () => void };

export function BookmarkEditButton({ isEditing, onPress }: Props) {
  const t = useTranslate();
  const style = useThemeStyle(styles);
  const text = t(isEditing ? 'cancel' : 'edit');
  return (
    <HeaderButton label={text} onPress={onPress} style={style.button}>
      <Text allowFontScaling={false} style={style.text}>
        {text}
      </Text>
    </HeaderButton>
  );
}

/**
 * The color follows the spread, so that it replaces any color in `p1`.
 */
const styles = StyleFactory.createStyle(({ colors, style }) => ({
  button: { alignItems: 'flex-end', paddingRight: 15 },
  text: { ...style.p1, color: colors.highlight },
}));
