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
import { FormButton } from '../Form/FormButton';
import { getOtpAction } from '../Form/getOtpAction';
import { Refusal } from '../Form/Refusal';
import { SendLink } from '../Form/SendLink';
import { SessionActions, type SessionState } from '../SessionRedux';
import { MergeOffer } from './MergeOffer';
import { getFormattedPhoneNumber } from './phoneNumber';
import { useMergeResult } from './useMergeResult';
import { isCodeRefused, usePhoneOtp } from './usePhoneOtp';

/** Takes the code that was sent to the reader's phone. Where he goes then, the worker says, save after a merge. */
export function VerifyPhoneNumber() {
  const t = useTranslate();
  const style = useThemeStyle(styles);
  const dispatch = useDispatch();
  const { back } = useNavigation();
  const { key, params = {} } = useScreen<'VerifyPhoneNumber' | 'LoginVerifyPhoneNumber'>();
  const { countryCode = '', nationalNumber = '', isAuthenticateAction } = params;
  const phoneNumber = getFormattedPhoneNumber({ countryCode, nationalNumber });
  const bound = useSelector(({ session }) => session.profile?.phone);

  const focus = useFocusState();
  const [verificationCode, setVerificationCode] = useState('');
  /** What comes before that is about a code from the screen before this one. */
  const [isSent, setSent] = useState(false);

  const { showSuccessPopup, showFailedPopup } = useMergeResult();
  const otp = usePhoneOtp((now) => {
    // A sign-in goes on by itself.
    if (now.status === 'mergeSuccess' && !isAuthenticateAction) showSuccessPopup();
    if (now.status === 'mergeError') showFailedPopup(now.errorCode);
  });
  const { status, errorCode, isMerge, isUncertain } = otp;
  // Without a reason the service has said nothing about the code.
  const refusal = status === 'validateError' && !errorCode ? 'errorHappenRetry' : refusals[status];
  const hasFailed = isCodeRefused(otp);
  /** Also while the screen closes. */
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
      isMerge && !isAuthenticateAction ? 'merge' : getOtpAction(isAuthenticateAction, bound);
    // The answer that got lost may have been that the number is another member's.
    const isCheckUsed = isUncertain && action !== 'merge' ? '1' : '0';
    dispatch(SessionActions.requestPhoneOtpRequest(action, phoneNumber, isCheckUsed));
  };

  return (
    <FormScreen>
      <Text allowFontScaling={false} style={style.tip}>
        {t(isUncertain ? 'mayHaveArrived' : 'verificationCodeSentMessage')}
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
        isError={refusal !== undefined}
      />
      <Refusal reason={hasFailed ? 'errorHappenRetry' : refusal} />
      <View style={style.resend}>
        <SendLink
          label="resendVerificationCode"
          pause="resendVerificationCodeCountdownMessage"
          isSent
          hasFailed={hasFailed}
          onPress={handleResendPress}
        />
      </View>
      <FormButton
        text={t(isAuthenticateAction ? 'loginBtn' : 'finish')}
        // A code counts once: sent again while it is being looked at, it would be refused.
        disabled={verificationCode === '' || isLoading}
        isDimmed={verificationCode === '' || isLoading}
        isLoading={isLoading}
        onPress={handleConfirmPress}
      />
      <MergeOffer phoneNumber={phoneNumber} onDecline={() => back(key)} />
    </FormScreen>
  );
}

const refusals: { [Status in SessionState['otp']['phone']['status']]?: PlainTextKey } = {
  validateError: 'incorrectVerificationCodeMessage',
  validateLost: 'codeMayHaveCounted',
};

const styles = StyleFactory.createStyle(({ style }) => ({
  tip: { ...style.p2Dim, marginTop: 8 },
  number: { ...style.h1, marginBottom: 16 },
  code: { height: 42 },
  resend: { height: 44, marginTop: 4, marginBottom: 24, justifyContent: 'center' },
}));
