import { type KeyboardTypeOptions, TextInput, View } from 'react-native';
import { Metrics } from '@/Themes/Metrics';
import { StyleFactory } from '@/Themes/StyleFactory';
import { useTheme } from '@/Themes/ThemeContext';
import { ClearButton } from './ClearButton';

type Props = {
  /** The text shown; its owner changes it. */
  input?: string;
  hint?: string;
  /** What a screen reader calls the field, where the hint says something else. */
  label?: string;
  keyboardType?: KeyboardTypeOptions;
  maxLength?: number;
  handleTextChange?: (text: string) => void;
  handleClearPress?: () => void;
};

/** A text field of one line. While there is a text, a button clears it. */
export function ClearableTextInput({
  input = '',
  hint = '',
  label = hint,
  keyboardType,
  maxLength,
  handleTextChange,
  handleClearPress,
}: Props) {
  const { theme, style } = useTheme(styles);
  return (
    <View style={style.row}>
      <TextInput
        accessibilityLabel={label}
        style={style.input}
        value={input}
        placeholder={hint}
        placeholderTextColor={theme.colors.secondaryText2}
        keyboardType={keyboardType}
        maxLength={maxLength}
        onChangeText={handleTextChange}
        autoCorrect={false}
        underlineColorAndroid="transparent"
      />
      {input !== '' && <ClearButton onPress={handleClearPress} />}
    </View>
  );
}

const styles = StyleFactory.createStyle(({ colors, style }) => ({
  row: {
    height: 44,
    flexDirection: 'row',
    paddingRight: 6,
    borderBottomWidth: 1,
    borderBottomColor: colors.divider,
    backgroundColor: colors.background,
  },
  input: { ...style.p1, flex: 1, paddingLeft: Metrics.mediumSpace, paddingVertical: 0 },
}));
