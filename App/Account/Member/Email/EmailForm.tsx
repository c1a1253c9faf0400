/*
 * Edits an address that the parent holds and offers two ways on. Requesting a link dispatches an
 * action whose progress comes back through `session.otp.email`; the password way checks the
 * address and carries it to another screen. Errors found here and errors from the request end up
 * in one message below the field.
 */
import { useState } from 'react';
import { Keyboard, Text, View } from 'react-native';
import { NavBarTextButton } from '@/Components/Header/NavBarTextButton';
import { useHeader } from '@/Components/Header/useHeader';
import { testProps } from '@/Components/testProps';
import { UnderlineTextInput, useFocusState } from '@/Components/UnderlineTextInput';
import { useTranslate } from '@/I18n/translator';
import { useNavigation, useScreen } from '@/Navigation/useNavigation';
import { os } from '@/Platform/os';
import { useDispatch, useSelector } from '@/Store/hooks';
import { Metrics } from '@/Themes/Metrics';
import { StyleFactory } from '@/Themes/StyleFactory';
import { useThemeStyle } from '@/Themes/ThemeContext';
import { FieldError } from '../Form/FieldError';
import { FormButton } from '../Form/FormButton';
import { type EmailOtpPurpose, SessionActions } from '../SessionRedux';
import { validateEmail } from './validateEmail';

/**
 * The parent owns `email`; `onChange` hands it the trimmed text. `action` decides whether the
 * address already bound is accepted.
 */
type Props = {
  email: string;
  onChange: (email: string) => void;
  action: EmailOtpPurpose;
  isMember: boolean;
};

/** The form for an email address. The user verifies the address with a link or signs in with a password. */
export function EmailForm({ email, onChange, action, isMember }: Props) {
  const t = useTranslate();
  const style = useThemeStyle(styles);
  const dispatch = useDispatch();
  const { navigate } = useNavigation();
  const { key, routeName, params = {} } = useScreen<'BindEmail' | 'LoginWithEmail'>();
  const bound = useSelector(({ session }) => session.profile?.email?.address);
  const { status, errorCode } = useSelector(({ session }) => session.otp.email);
  const focus = useFocusState(true);
  const [inputError, setInputError] = useState<'duplicateEmailMessage' | 'incorrectEmailMessage'>();
  /** True after the user has requested a link for this address. Prevents a second request. */
  const [isRequested, setRequested] = useState(false);
  // An error without a code says nothing about the address, so the same one may be sent again. An
  // error with a code is shown as an incorrect address, and a repeat is blocked until the text is
  // edited.
  const hasFailed = status === 'error' && !errorCode;

  // Each edit, clearing included, drops the local error and allows a new request, since the guard
  // in `requestLink` holds for one address.
  const change = (text: string) => {
    // Addresses suggested by the keyboard end with a space.
    onChange(text.trim());
    setInputError(undefined);
    setRequested(false);
  };
  const requestLink = () => {
    Keyboard.dismiss();
    // The user can sign in with the address that is already bound, but can't bind it again.
    if (action !== 'authenticate' && bound && email === bound) {
      return setInputError('duplicateEmailMessage');
    }
    // A second press does nothing while the first request runs or after an error with a code.
    // After an error without a code, `hasFailed` is true and the request goes out again.
    if (isRequested && !hasFailed) return;
    setRequested(true);
    dispatch(SessionActions.requestEmailOtpRequest(action, email));
  };
  const signInWithPassword = () => {
    if (!validateEmail(email)) {
      setInputError('incorrectEmailMessage');
      // Lets a link be requested for this address even if one was requested before.
      return setRequested(false);
    }
    // The form's own key stands in if the opener gave no screen to go back to.
    const { backScreenKey = key, successAction } = params;
    // Two routes show this form, and each has its own password screen.
    const isInSheet = routeName === 'LoginWithEmail';
    navigate(isInSheet ? 'LoginWithEmailPassword' : 'EmailPassword', {
      email,
      backScreenKey,
      successAction,
    });
  };

  const isPending = status === 'requesting';
  const requestError = hasFailed ? 'errorHappenRetry' : 'incorrectEmailMessage';
  // A local error wins over one from the request: an address that is already bound shows the
  // duplicate message even if the last request failed. `requestError` has a value at all times but
  // counts only while the status is 'error'.
  const error = inputError ?? (status === 'error' ? requestError : undefined);
  // Members send the form from the header, with the same `requestLink` as the button below.
  // `nickNameIsEmpty` receives whether the address is empty.
  useHeader({
    right: isMember ? (
      <NavBarTextButton
        text={t('continue')}
        isLoading={isPending}
        nickNameIsEmpty={!email}
        handlePressed={requestLink}
      />
    ) : null,
  });

  // While a request runs, the password button is disabled, but the link button is merely dimmed
  // and shows a spinner. Pressing it then closes the keyboard, and the guard in `requestLink`
  // drops the repeat.
  return (
    <>
      <UnderlineTextInput
        {...focus}
        {...testProps('bindEmail-input-passwordInput')}
        autoFocus
        placeholder={t('emailAddress')}
        keyboardType="email-address"
        value={email}
        onChangeText={change}
        onClear={() => change('')}
        hasClearButton
        isPending={isPending}
        isError={error !== undefined}
      />
      <FieldError reason={error} />
      <Text allowFontScaling={false} style={style.tip}>
        {t(os === 'ios' ? 'bindEmailTip' : 'bindEmailTipAndroid')}
      </Text>
      {params.title !== undefined && (
        <View style={style.buttons}>
          <FormButton
            text={t('usePasswordLogin')}
            style={style.button}
            isOutlined
            testID="bindEmail-usePasswordLogin-touch"
            disabled={!email || isPending}
            isDimmed={!email || isPending}
            onPress={signInWithPassword}
          />
          <FormButton
            text={t('useOtpEmail')}
            style={style.button}
            testID="bindEmail-useOtpEmail-touch"
            disabled={!email}
            isDimmed={!email || isPending}
            isLoading={isPending}
            onPress={requestLink}
          />
        </View>
      )}
    </>
  );
}

/**
 * Two buttons share the width left by three spaces: one at each edge and one between them. With a
 * screen width of 375 and a space of 16, each gets (375 - 48) / 2 = 163.5.
 */
const styles = StyleFactory.createStyle(({ style }) => ({
  tip: { ...style.p3Dim, marginVertical: 12 },
  buttons: { flexDirection: 'row', justifyContent: 'space-between' },
  button: { width: (Metrics.screenWidth - 3 * Metrics.mediumSpace) / 2 },
}));
