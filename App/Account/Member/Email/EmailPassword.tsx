import { useEffect, useState } from 'react';
import { Keyboard, Text, View } from 'react-native';
import { ScreenNames } from '@/Analytics/ScreenNames';
import { Tracker } from '@/Analytics/Tracker';
import { AppConstants } from '@/Backend/AppConstants';
import { FormScreen } from '@/Components/FormScreen';
import { Countdown } from '@/Components/Text/Countdown';
import { testProps } from '@/Components/testProps';
import { useWhenTrue } from '@/Components/useWhenTrue';
import { useTexts } from '@/I18n/translator';
import { useNavigation, useScreen } from '@/Navigation/useNavigation';
import { useDispatch, useSelector } from '@/Store/hooks';
import { StyleFactory } from '@/Themes/StyleFactory';
import { useThemeStyle } from '@/Themes/ThemeContext';
import { FormButton } from '../Form/FormButton';
import { tellRefusal } from '../Form/tellRefusal';
import { SessionActions } from '../SessionRedux';
import { PasswordInput } from './PasswordInput';

/** Signs in with the password of an address that was given before. */
export function EmailPassword() {
  const t = useTexts();
  const style = useThemeStyle(styles);
  const dispatch = useDispatch();
  const { navigate } = useNavigation();
  const { params = {} } = useScreen<'EmailPassword' | 'LoginWithEmailPassword'>();
  const { email = '', ...signIn } = params;
  const [password, setPassword] = useState('');
  const [isFailed, setFailed] = useState(false);
  const [isResendPaused, setResendPaused] = useState(false);
  useWhenTrue(
    useSelector(({ session }) => session.loginFail),
    () => setFailed(true),
  );
  useEffect(() => Tracker.trackScreenView(ScreenNames.EMAILPASSWORD_LOGIN), []);

  const logIn = () => {
    if (password) dispatch(SessionActions.loginRequest('email', email, password));
    else tellRefusal(t('noPassword'));
  };
  const requestNewPassword = () => {
    Keyboard.dismiss();
    if (!email) return;
    dispatch(SessionActions.requestEmailOtpRequest('forget_password', email));
    setResendPaused(true);
  };

  return (
    <FormScreen>
      <View style={style.field}>
        <PasswordInput password={password} onChangePassword={setPassword} isCorrect={!isFailed} />
        {isFailed && (
          <Text allowFontScaling={false} style={style.refusal}>
            {t('invalidEmailOrPasswordMessage')}
          </Text>
        )}
      </View>
      <View style={style.forgotten}>
        {isResendPaused ? (
          <Countdown
            count={AppConstants.resendCountdownInSeconds}
            message="resendResetPasswordEmail"
            onFinish={() => setResendPaused(false)}
          />
        ) : (
          <Text
            {...testProps('emailPassword-resendPassword-touch')}
            allowFontScaling={false}
            role="link"
            style={style.link}
            onPress={requestNewPassword}
          >
            {t('resetPassword')}
          </Text>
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
  refusal: { ...style.error, marginTop: 4 },
  forgotten: { height: 22, marginTop: 8, marginBottom: 43 },
  link: { ...style.p2, color: colors.link },
  waiting: { opacity: 0.4 },
  other: { ...style.p2, marginTop: 24, textAlign: 'center' },
}));
