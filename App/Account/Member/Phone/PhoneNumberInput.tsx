/*
 * Draws the country code and the phone number as one underlined field. Both values belong to the
 * caller, and each edit is handed back unfiltered through a callback. The two inputs share their
 * highlight and pending state, so they look like a single control.
 */
import { View } from 'react-native';
import { ClearButton } from '@/Components/ClearButton';
import { PlainTextInput, UnderlineTextInput, useFocusState } from '@/Components/UnderlineTextInput';
import { useTranslate } from '@/I18n/translator';
import { StyleFactory } from '@/Themes/StyleFactory';
import { useThemeStyle } from '@/Themes/ThemeContext';

/**
 * The caller must store the changed texts and pass them back in, or the fields won't show the
 * edits.
 */
type Props = {
  code?: string;
  number?: string;
  /**
   * Receives the text with the displayed `+`, such as `'+852'`. The caller has to remove it, or
   * the field would show `++852`.
   */
  handleCountryCodeInputChange: (text: string) => void;
  handleNationalNumberChange: (text: string) => void;
  handleClearPhoneNumberPress: () => void;
  isPhoneError?: boolean;
  isPending?: boolean;
};

/** Two text fields on one line: the country code and the number. The number is focused first. */
export function PhoneNumberInput({
  code = '852',
  number = '',
  handleCountryCodeInputChange,
  handleNationalNumberChange,
  handleClearPhoneNumberPress,
  isPhoneError = false,
  isPending = false,
}: Props) {
  const t = useTranslate();
  const style = useThemeStyle(styles);
  const codeFocus = useFocusState();
  const numberFocus = useFocusState();
  // Spread after the focus state of each input, so this `isFocused` replaces their own: focusing
  // the code also highlights the number. Reversing the order would separate them.
  const field = {
    keyboardType: 'phone-pad',
    placeholder: t('phoneNumber'),
    isPending,
    // Highlight an invalid number even if neither field is focused.
    isFocused: codeFocus.isFocused || numberFocus.isFocused || isPhoneError,
  } as const;
  // The clear button is hidden while the number is empty or a request is pending.
  return (
    <UnderlineTextInput
      {...numberFocus}
      {...field}
      autoFocus
      style={style.number}
      value={number}
      onChangeText={handleNationalNumberChange}
      isError={isPhoneError}
      before={
        <>
          <PlainTextInput
            {...codeFocus}
            {...field}
            accessibilityLabel={t('screenReader.countryCode')}
            style={[style.code, isPending && style.pendingCode]}
            value={`+${code}`}
            onChangeText={handleCountryCodeInputChange}
          />
          <View style={style.separator} />
        </>
      }
      after={number !== '' && !isPending && <ClearButton onPress={handleClearPhoneNumberPress} />}
    />
  );
}

/**
 * `pendingCode` comes later in the style array, so it widens the code from 60 to 100 during a
 * request.
 */
const styles = StyleFactory.createStyle(({ colors }) => ({
  code: { flex: 0, width: 60 },
  pendingCode: { width: 100 },
  separator: { width: 2, height: 24, marginRight: 12, backgroundColor: colors.divider },
  number: { height: 42 },
}));
