/*
 * Collects a password and dispatches a login request with the email address from the route params.
 * The outcome comes back through the store: when `session.loginFail` becomes true, `isFailed`
 * marks the field as wrong and shows the message below it. The reset link requests an email for
 * the same address, and its countdown ends early when the store reports `passwordError`. The text
 * at the bottom leads to `BindEmail` instead, which receives the remaining route params.
 */
import { useEffect, useState } from 'react';
import { Keyboard, Text, View } from 'react-native';
import { ScreenNames } from '@/Analytics/ScreenNames';
import { Tracker } from '@/Analytics/Tracker';
import { FormScreen } from '@/Components/FormScreen';
import { testProps } from '@/Components/testProps';
import { useOnChangeToTrue } from '@/Components/useOnChangeToTrue';
import { useTranslate } from '@/I18n/translator';
import { useNavigation, useScreen } from '@/Navigation/useNavigation';
import { useDispatch, useSelector } from '@/Store/hooks';
import { StyleFactory } from '@/Themes/StyleFactory';
import { useThemeStyle } from '@/Themes/ThemeContext';
import { CooldownLink } from '../Form/CooldownLink';
import { FieldError } from '../Form/FieldError';
import { FormButton } from '../Form/FormButton';
import { showErrorAlert } from '../Form/showErrorAlert';
import { SessionActions } from '../SessionRedux';
import { PasswordInput } from './PasswordInput';

/** Signs in with a password. The email address was entered on the previous screen. */
export function EmailPassword() {
  const t = useTranslate();
  const style = useThemeStyle(styles);
  const dispatch = useDispatch();
  const { navigate } = useNavigation();
  const { params = {} } = useScreen<'EmailPassword' | 'LoginWithEmailPassword'>();
  // `signIn` holds the params other than `email` and goes on to `BindEmail`. Without params,
  // `email` is an empty string, which hides the reset link.
  const { email = '', ...signIn } = params;
  const [password, setPassword] = useState('');
  const [isFailed, setFailed] = useState(false);
  const { status } = useSelector(({ session }) => session.otp.email);
  // The request gives no result to `logIn`, so the failure is picked up from the store when the
  // flag changes to true.
  useOnChangeToTrue(
    useSelector(({ session }) => session.loginFail),
    () => setFailed(true),
  );
  useEffect(() => Tracker.trackScreenView(ScreenNames.EMAILPASSWORD_LOGIN), []);

  // The button is only dimmed while the password is empty, so a press still arrives here and gets
  // an explanation. The email address is passed on without a check.
  const logIn = () => {
    if (password) dispatch(SessionActions.loginRequest('email', email, password));
    else showErrorAlert(t('noPassword'));
  };
  // `CooldownLink` starts its countdown before it calls this. The purpose `forget_password` tells
  // this request apart from other email requests that use the same action.
  const requestNewPassword = () => {
    Keyboard.dismiss();
    dispatch(SessionActions.requestEmailOtpRequest('forget_password', email));
  };

  return (
    <FormScreen>
      <View style={style.field}>
        <PasswordInput password={password} onChangePassword={setPassword} isCorrect={!isFailed} />
        <FieldError reason={isFailed && 'invalidEmailOrPasswordMessage'} />
      </View>
      <View style={style.forgotten}>
        {email !== '' && (
          <CooldownLink
            label="resetPassword"
            countdownText="resendResetPasswordEmail"
            testID="emailPassword-resendPassword-touch"
            hasFailed={status === 'passwordError'}
            onPress={requestNewPassword}
          />
        )}
      </View>
      <FormButton
        text={t('loginBtn')}
        testID="emailPassword-login-touch"
        style={!password && style.waiting}
        onPress={logIn}
      />
      <Text allowFontScaling={false} style={style.other}>
        {t('tiredOfTypingPassword1')}
        <Text
          {...testProps('emailPassword-otpEmail-touch')}
          role="link"
          style={style.link}
          onPress={() =>
            navigate('BindEmail', {
              isAuthenticateAction: true,
              title: t('emailLogin'),
              ...signIn,
            })
          }
        >
          {t('tiredOfTypingPassword2')}
        </Text>
        {` ${t('tiredOfTypingPassword3')}`}
      </Text>
    </FormScreen>
  );
}

const styles = StyleFactory.createStyle(({ colors, style }) => ({
  field: { marginTop: 8 },
  forgotten: { height: 22, marginTop: 8, marginBottom: 43 },
  link: { ...style.p2, color: colors.link },
  waiting: { opacity: 0.4 },
  other: { ...style.p2, marginTop: 24, textAlign: 'center' },
}));
