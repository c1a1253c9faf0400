import { useEffect, useState } from 'react';
import { Keyboard, Text, View } from 'react-native';
import { ScreenNames } from '@/Analytics/ScreenNames';
import { Tracker } from '@/Analytics/Tracker';
import { EVT_ACTION, EVT_CATEGORY } from '@/Analytics/trackingTables';
import { FormScreen } from '@/Components/FormScreen';
import { UnderlineTextInput, useFocusState } from '@/Components/UnderlineTextInput';
import { type PlainTextKey, useTranslate } from '@/I18n/translator';
import { useNavigation, useScreen } from '@/Navigation/useNavigation';
import { useDispatch, useSelector } from '@/Store/hooks';
import { StyleFactory } from '@/Themes/StyleFactory';
import { useThemeStyle } from '@/Themes/ThemeContext';
import { CooldownLink } from '../Form/CooldownLink';
import { FieldError } from '../Form/FieldError';
import { FormButton } from '../Form/FormButton';
import { getOtpPurpose } from '../Form/getOtpPurpose';
import { SessionActions, type SessionState } from '../SessionRedux';
import { PhoneMergePrompt } from './PhoneMergePrompt';
import { getFormattedPhoneNumber } from './phoneNumber';
import { useAccountMergePopup } from './useAccountMergePopup';
import { hasCodeRequestFailed, usePhoneOtp } from './usePhoneOtp';

/** Verifies the code that was sent to the user's phone. The saga of `verifyPhoneOtpRequest` opens the next screen. */
export function VerifyPhoneNumber() {
  const t = useTranslate();
  const style = useThemeStyle(styles);
  const dispatch = useDispatch();
  const { back } = useNavigation();
  const { key, params = {} } = useScreen<'VerifyPhoneNumber' | 'LoginVerifyPhoneNumber'>();
  const { countryCode = '', nationalNumber = '', isAuthenticateAction } = params;
  const phoneNumber = getFormattedPhoneNumber({ countryCode, nationalNumber });
  const boundPhone = useSelector(({ session }) => session.profile?.phone);

  const focus = useFocusState();
  const [verificationCode, setVerificationCode] = useState('');
  /**
   * True after the user has submitted a code on this screen. Until then, `status` shows the result of an earlier
   * request.
   */
  const [isSent, setSent] = useState(false);

  const { showSuccessPopup, showFailedPopup } = useAccountMergePopup();
  const otp = usePhoneOtp((now) => {
    // Show no popup during a sign-in, because the saga opens the next screen immediately.
    if (now.status === 'mergeSuccess' && !isAuthenticateAction) showSuccessPopup();
    if (now.status === 'mergeError') showFailedPopup(now.errorCode);
  });
  const { status, errorCode, isMerge, isOutcomeUnknown } = otp;
  // If the response contains no error code, the user's verification code may be right. Ask the user to retry.
  const error = status === 'validateError' && !errorCode ? 'errorHappenRetry' : errors[status];
  const hasFailed = hasCodeRequestFailed(otp);
  /** Stays true after a success, until the screen has closed. */
  const isLoading = isSent && ['validating', 'validateSuccess', 'mergeSuccess'].includes(status);

  useEffect(() => Tracker.trackScreenView(ScreenNames.VERIFY_PHONE_NUMBER), []);

  const handleConfirmPress = () => {
    Keyboard.dismiss();
    Tracker.trackEvent(EVT_CATEGORY.MOBILE_LOGIN, EVT_ACTION.TAP_MOBILE_LOGIN_LOGIN, {
      gaLabel: null,
      ga: EVT_ACTION.TAP_MOBILE_LOGIN_LOGIN,
    });
    setSent(true);
    dispatch(SessionActions.verifyPhoneOtpRequest(phoneNumber, verificationCode));
  };
  const handleResendPress = () => {
    const action =
      isMerge && !isAuthenticateAction ? 'merge' : getOtpPurpose(isAuthenticateAction, boundPhone);
    // If the last request got no response, let the server check again whether another member has the number. Not for a
    // merge, where another member always has it.
    const isCheckUsed = isOutcomeUnknown && action !== 'merge' ? '1' : '0';
    dispatch(SessionActions.requestPhoneOtpRequest(action, phoneNumber, isCheckUsed));
  };

  return (
    <FormScreen>
      <Text allowFontScaling={false} style={style.tip}>
        {t(isOutcomeUnknown ? 'mayHaveArrived' : 'verificationCodeSentMessage')}
      </Text>
      <Text allowFontScaling={false} style={style.number}>
        ({countryCode}) {nationalNumber}
      </Text>
      <UnderlineTextInput
        {...focus}
        autoFocus
        autoComplete="one-time-code"
        keyboardType="phone-pad"
        placeholder={t('verificationCode')}
        style={style.code}
        value={verificationCode}
        onChangeText={(text) => setVerificationCode(text.slice(0, 6))}
        hasClearButton
        onClear={() => setVerificationCode('')}
        isPending={isLoading}
        isError={error !== undefined}
      />
      <FieldError reason={hasFailed ? 'errorHappenRetry' : error} />
      <View style={style.resend}>
        <CooldownLink
          label="resendVerificationCode"
          countdownText="resendVerificationCodeCountdownMessage"
          isSent
          hasFailed={hasFailed}
          onPress={handleResendPress}
        />
      </View>
      <FormButton
        text={t(isAuthenticateAction ? 'loginBtn' : 'finish')}
        // The server accepts each code only once, so prevent a second request with the same code.
        disabled={verificationCode === '' || isLoading}
        isDimmed={verificationCode === '' || isLoading}
        isLoading={isLoading}
        onPress={handleConfirmPress}
      />
      <PhoneMergePrompt phoneNumber={phoneNumber} onDecline={() => back(key)} />
    </FormScreen>
  );
}

const errors: { [Status in SessionState['otp']['phone']['status']]?: PlainTextKey } = {
  validateError: 'incorrectVerificationCodeMessage',
  validateUncertain: 'codeMayHaveCounted',
};

const styles = StyleFactory.createStyle(({ style }) => ({
  tip: { ...style.p2Dim, marginTop: 8 },
  number: { ...style.h1, marginBottom: 16 },
  code: { height: 42 },
  resend: { height: 44, marginTop: 4, marginBottom: 24, justifyContent: 'center' },
}));
