import { type ReactNode, type Ref, useState } from 'react';
import { TextInput, type TextInputInstance, type TextInputProps, View } from 'react-native';
import { Colors } from '@/Themes/Colors';
import { CommonStyles } from '@/Themes/CommonStyles';
import { StyleFactory } from '@/Themes/StyleFactory';
import { useThemeStyle } from '@/Themes/ThemeContext';
import { ClearButton } from './ClearButton';

type FieldProps = Omit<
  TextInputProps,
  'autoCorrect' | 'autoCapitalize' | 'editable' | 'placeholderTextColor' | 'underlineColorAndroid'
> & {
  ref?: Ref<TextInputInstance>;
  /** From `useFocusState()`. */
  isFocused?: boolean;
  /** The text is being submitted and can't be edited. */
  isPending?: boolean;
};

type Props = FieldProps & {
  isError?: boolean;
  /** Shows a clear button while the field is focused. */
  hasClearButton?: boolean;
  /** Called instead of `onChangeText` when the user clears the field. */
  onClear?: () => void;
  /** Rendered on the same line, before and after the text. */
  before?: ReactNode;
  after?: ReactNode;
};

/**
 * The text field of forms. The color of its underline shows its state.
 *
 *   const focus = useFocusState();
 *   <UnderlineTextInput {...focus} value={code} onChangeText={setCode} isError={isRejected} />
 */
export function UnderlineTextInput(props: Props) {
  const { isError, hasClearButton, onClear, before, after, onChangeText, ...field } = props;
  const { isFocused = false, isPending = false } = field;
  const style = useThemeStyle(styles);
  const [typed, setTyped] = useState('');
  const text = field.value ?? typed;
  const change = (changed: string) => {
    setTyped(changed);
    onChangeText?.(changed);
  };
  const clear = () => {
    setTyped('');
    onClear?.();
  };
  return (
    <View
      style={[
        style.row,
        isFocused && style.focused,
        isError && style.error,
        isPending && style.pending,
        isFocused && !isPending && style.thick,
      ]}
    >
      {before}
      <PlainTextInput {...field} value={text} onChangeText={change} />
      {isFocused && !isPending && hasClearButton && text !== '' && <ClearButton onPress={clear} />}
      {after}
    </View>
  );
}

/** A text field without an underline, for a second field on the same line. */
export function PlainTextInput({ isFocused, isPending, style: customStyle, ...props }: FieldProps) {
  const style = useThemeStyle(styles);
  return (
    <TextInput
      accessibilityLabel={props.placeholder}
      {...props}
      autoCorrect={false}
      autoCapitalize="none"
      placeholderTextColor={Colors.grey400}
      underlineColorAndroid="transparent"
      editable={!isPending}
      style={[style.text, customStyle, isFocused ? style.focusedText : style.blurredText]}
    />
  );
}

/** Tracks whether a field is focused: `<UnderlineTextInput {...useFocusState()} />`. */
export function useFocusState(isInitiallyFocused = false) {
  const [isFocused, setFocused] = useState(isInitiallyFocused);
  return { isFocused, onFocus: () => setFocused(true), onBlur: () => setFocused(false) };
}

const styles = StyleFactory.createStyle(({ colors, getValue }) => ({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    paddingBottom: 1,
    borderBottomWidth: 1,
    borderColor: Colors.grey400,
  },
  focused: { borderColor: getValue({ light: Colors.blue600, dark: colors.link }) },
  error: { borderColor: Colors.radicalRed },
  pending: { borderColor: getValue({ light: Colors.grey500, dark: colors.foreground4 }) },
  thick: { paddingBottom: 0, borderBottomWidth: 2 },
  text: { ...CommonStyles.p1Dim, flex: 1, height: 40, paddingVertical: 0, textAlign: 'left' },
  focusedText: { color: getValue({ light: Colors.grey200, dark: colors.primaryText }) },
  blurredText: { color: Colors.grey400 },
}));
