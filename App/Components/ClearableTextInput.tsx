/*
 * Renders a controlled text field in a themed row. The text lives with the caller: typing goes out
 * through `handleTextChange` and comes back as `input`, which also decides whether the clear
 * button is there.
 */
import { TextInput, type TextInputProps, View } from 'react-native';
import { Metrics } from '@/Themes/Metrics';
import { StyleFactory } from '@/Themes/StyleFactory';
import { useTheme } from '@/Themes/ThemeContext';
import { ClearButton } from './ClearButton';

/**
 * Just these three props, besides the ones below, reach the `TextInput`.
 */
type Props = Pick<TextInputProps, 'autoCapitalize' | 'keyboardType' | 'maxLength'> & {
  /** The text. Update it in `handleTextChange`. */
  input?: string;
  hint?: string;
  /** Screen reader label, if it differs from `hint`. */
  label?: string;
  handleTextChange?: (text: string) => void;
  /**
   * Has to set `input` to an empty string. The field doesn't clear itself, and the button goes
   * away only when `input` is empty.
   */
  handleClearPress?: () => void;
};

/** A single-line text field with a clear button. */
export function ClearableTextInput({
  input = '',
  hint = '',
  label = hint,
  handleTextChange,
  handleClearPress,
  ...fieldProps
}: Props) {
  const { theme, style } = useTheme(styles);
  return (
    <View style={style.row}>
      <TextInput
        {...fieldProps}
        accessibilityLabel={label}
        style={style.input}
        value={input}
        placeholder={hint}
        placeholderTextColor={theme.colors.secondaryText2}
        onChangeText={handleTextChange}
        autoCorrect={false}
        underlineColorAndroid="transparent"
      />
      {input !== '' && <ClearButton onPress={handleClearPress} />}
    </View>
  );
}

/**
 * `paddingVertical: 0` removes the padding that Android gives text inputs by default, which takes
 * room from the text in the 44-point row.
 */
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
