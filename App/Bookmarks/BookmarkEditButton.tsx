import { Text } from 'react-native';
import { Button } from '@/Components/Button';
import { useTexts } from '@/I18n/translator';
import { StyleFactory } from '@/Themes/StyleFactory';
import { useThemeStyle } from '@/Themes/ThemeContext';

type Props = { isEditing: boolean; onPress: () => void };

export function BookmarkEditButton({ isEditing, onPress }: Props) {
  const t = useTexts();
  const style = useThemeStyle(styles);
  const text = t(isEditing ? 'cancel' : 'edit');
  return (
    <Button label={text} onPress={onPress} hitSlop={12}>
      <Text allowFontScaling={false} style={style.text}>
        {text}
      </Text>
    </Button>
  );
}

const styles = StyleFactory.createStyle(({ colors, style }) => ({
  text: { ...style.p1, marginRight: 15, color: colors.highlight },
}));
