/*
 * Wraps the themed text input for passwords and adds a text button that switches between hidden
 * and readable characters. The parent owns the password and receives each edit through
 * `onChangePassword`; only the visibility is kept here, so it starts hidden again whenever the
 * component is mounted.
 */
import { startTransition, useState } from 'react';
import { Text, View } from 'react-native';
import { Button } from '@/Components/Button';
import { testProps } from '@/Components/testProps';
import { UnderlineTextInput } from '@/Components/UnderlineTextInput';
import { useTranslate } from '@/I18n/translator';
import { keepKeyboardOpen } from '@/Platform/Input/keyboard';
import { StyleFactory } from '@/Themes/StyleFactory';
import { useThemeStyle } from '@/Themes/ThemeContext';

type Props = {
  password: string;
  onChangePassword: (password: string) => void;
  /**
   * Only controls the error look of the input. It defaults to true, so a form that does not mark
   * wrong passwords can leave it out.
   */
  isCorrect?: boolean;
};

/** A password field with a button that shows or hides the password. It is focused when the screen opens. */
export function PasswordInput({ password, onChangePassword, isCorrect = true }: Props) {
  const t = useTranslate();
  const style = useThemeStyle(styles);
  const [isHidden, setHidden] = useState(true);
  // Names what a press will do, not the current state: a hidden password gives "show". The same
  // text is the button's label and its visible content, so the two cannot differ.
  const toggle = t(isHidden ? 'show' : 'hide');
  return (
    <UnderlineTextInput
      {...testProps('passwordInput-secureTextEntry-textInput')}
      placeholder={t('password')}
      value={password}
      onChangeText={onChangePassword}
      onClear={() => onChangePassword('')}
      isError={!isCorrect}
      isFocused
      hasClearButton
      autoFocus
      secureTextEntry={isHidden}
      after={
        <>
          <View style={style.bar} />
          <Button
            {...keepKeyboardOpen}
            {...testProps('passwordInput-displayPassword-touch')}
            label={toggle}
            style={style.toggle}
            // Re-render after the click event. Otherwise Chromium 150 moves the cursor to the start of the password.
            onPress={() => startTransition(() => setHidden(!isHidden))}
          >
            <Text allowFontScaling={false} style={style.toggleText}>
              {toggle}
            </Text>
          </Button>
        </>
      }
    />
  );
}

const styles = StyleFactory.createStyle(({ colors, style }) => ({
  bar: { width: 2, height: 24, marginHorizontal: 8, backgroundColor: colors.divider },
  toggle: { height: 40, justifyContent: 'center', paddingHorizontal: 4 },
  toggleText: { ...style.p2, color: colors.link },
}));
