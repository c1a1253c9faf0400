/*
 * Asks for a new password and sends it with the token from the route params. `confirm` checks the
 * token and the password first and stops at the first problem with an alert, so a request is
 * dispatched only when all checks pass. A failure of the request itself arrives later through
 * `session.resetPasswordFail`.
 */
import { useEffect, useState } from 'react';
import { Text, View } from 'react-native';
import { ScreenNames } from '@/Analytics/ScreenNames';
import { Tracker } from '@/Analytics/Tracker';
import { AppConstants } from '@/Backend/AppConstants';
import { FormScreen } from '@/Components/FormScreen';
import { useOnChangeToTrue } from '@/Components/useOnChangeToTrue';
import { useTranslate } from '@/I18n/translator';
import { useScreen } from '@/Navigation/useNavigation';
import { useDispatch, useSelector } from '@/Store/hooks';
import { StyleFactory } from '@/Themes/StyleFactory';
import { useThemeStyle } from '@/Themes/ThemeContext';
import { FormButton } from '../Form/FormButton';
import { showErrorAlert } from '../Form/showErrorAlert';
import { SessionActions } from '../SessionRedux';
import { PasswordInput } from './PasswordInput';

const { passwordPolicy } = AppConstants;

/** Sets a new password. The token from the link in the email identifies the member. */
export function ResetPassword() {
  const t = useTranslate();
  const style = useThemeStyle(styles);
  const dispatch = useDispatch();
  const { params = {} } = useScreen<'ResetPassword'>();
  const [password, setPassword] = useState('');
  const { resetPasswordFail } = useSelector(({ session }) => session);
  // Reacts to the change to true, not to the value, so further renders with the same failure do
  // not repeat the alert.
  useOnChangeToTrue(resetPasswordFail, () => showErrorAlert(t('resetPasswordFail')));
  useEffect(() => Tracker.trackScreenView(ScreenNames.RESET_PASSWORD), []);

  const confirm = () => {
    const { lowerBound, upperBound } = passwordPolicy;
    // The token comes first because no password could succeed without it. Missing params become an
    // empty object and end here too.
    if (!params.token) return showErrorAlert(t('incorrectToken'));
    if (!password) return showErrorAlert(t('noPassword'));
    // Both bounds are allowed lengths. If they were 6 and 20, for example, 5 and 21 characters
    // would be refused, 6 and 20 accepted. The message receives the whole policy to fill in its
    // limits.
    if (password.length < lowerBound || password.length > upperBound) {
      return showErrorAlert(t('passwordPolicyMessage', passwordPolicy));
    }
    dispatch(SessionActions.resetPasswordRequest(params.token, password));
  };

  return (
    <FormScreen>
      <Text allowFontScaling={false} style={style.instruction}>
        {t('enterNewPasswordInstruction')}
      </Text>
      <PasswordInput password={password} onChangePassword={setPassword} />
      <View style={style.button}>
        <FormButton text={t('confirm')} onPress={confirm} />
      </View>
    </FormScreen>
  );
}

const styles = StyleFactory.createStyle(({ style }) => ({
  instruction: { ...style.p2, marginBottom: 16 },
  button: { marginTop: 24 },
}));
