/*
 * Takes a phone number, checks it and requests a code for it, then opens the screen that verifies
 * the code. The same form serves two routes, and the sign-in state decides whether the number is
 * bound or used to sign in. A press on the header button validates the input and dispatches the
 * request. The result comes back through the phone OTP state in the store, where `usePhoneOtp`
 * reports changes. That state is shared with the verification screen, so this screen has to check
 * that it is focused before it navigates.
 */
import { useEffect, useEffectEvent, useState } from 'react';
import { Keyboard, Text } from 'react-native';
import { Tracker } from '@/Analytics/Tracker';
import { EVT_TRACK_NAME } from '@/Analytics/trackingTables';
import { FormScreen } from '@/Components/FormScreen';
import { NavBarTextButton } from '@/Components/Header/NavBarTextButton';
import { useHeader } from '@/Components/Header/useHeader';
import { type PlainTextKey, useTranslate } from '@/I18n/translator';
import { navigate } from '@/Navigation/actions';
import { useIsScreenFocused } from '@/Navigation/useIsScreenFocused';
import { useScreen } from '@/Navigation/useNavigation';
import { useSelector, useStore } from '@/Store/hooks';
import { StyleFactory } from '@/Themes/StyleFactory';
import { useThemeStyle } from '@/Themes/ThemeContext';
import { getSsoAccountId, hasSsoSession } from '../../Sso/AuthSelectors';
import { getSignInState } from '../../signInState';
import { TncPrivacyText } from '../../TncPrivacyText';
import { FieldError } from '../Form/FieldError';
import { getOtpPurpose } from '../Form/getOtpPurpose';
import { SessionActions } from '../SessionRedux';
import { PhoneMergePrompt } from './PhoneMergePrompt';
import { PhoneNumberInput } from './PhoneNumberInput';
import {
  getFormattedPhoneNumber,
  getPhoneNumberError,
  removeNonDigitInput,
  verifyInput,
} from './phoneNumber';
import { hasCodeRequestFailed, usePhoneOtp } from './usePhoneOtp';

/** Sends a code to the user's phone. Members bind the number to their account, other users sign in with it. */
export function BindPhoneNumber() {
  const t = useTranslate();
  const style = useThemeStyle(styles);
  const { dispatch, getState } = useStore();
  const { key, routeName, params = {} } = useScreen<'BindPhoneNumber' | 'LoginWithPhoneNumber'>();
  const isFocused = useIsScreenFocused();
  // Any state other than `member` counts as a sign-in.
  const isAuthenticateAction = useSelector(getSignInState) !== 'member';
  const storedPhone = useSelector(({ session }) => session.profile?.phone ?? null);
  // Null during a sign-in, so that a phone left in the profile isn't treated as bound. Its country
  // code still prefills the field below.
  const boundPhone = isAuthenticateAction ? null : storedPhone;

  const [countryCode, setCountryCode] = useState(storedPhone?.countryCode ?? '852');
  const [nationalNumber, setNationalNumber] = useState('');
  const number = { countryCode, nationalNumber };
  const phoneNumber = getFormattedPhoneNumber(number);
  const title = t(isAuthenticateAction ? 'phoneLogin' : 'bindPhoneNumber');
  /** True after the user has typed something. Before that, the button is enabled and shows an error when pressed. */
  const [isEdited, setEdited] = useState(false);
  const [error, setError] = useState<PlainTextKey | null>(null);

  const { status } = usePhoneOtp((now, before) => {
    // Only the step from `requesting` to `sent` opens the next screen, so a `sent` from an earlier
    // request does nothing. Without `isFocused`, a code resent from the verification screen would
    // open that screen a second time.
    if (now.status === 'sent' && before.status === 'requesting' && isFocused) openVerification();
    // An error code means that the server rejected the request, so the number is blamed. Without a
    // code, the user is asked to retry.
    const reason = now.errorCode ? 'incorrectPhoneNumberMessage' : 'errorHappenRetry';
    // The field is empty while `VerifyPhoneNumber` covers this screen. `VerifyPhoneNumber` then shows the error itself.
    setError(nationalNumber && hasCodeRequestFailed(now) ? reason : null);
  });
  const isPending = status === 'requesting';

  // Takes one or both parts of the number and keeps the other as it is. The country code arrives
  // with the `+` that `PhoneNumberInput` shows before it, so `'+852'` has to be stored as `'852'`.
  // Any edit removes the old error, which belonged to the previous number.
  const change = (changed: Partial<typeof number>) => {
    setCountryCode(removeNonDigitInput(changed.countryCode ?? countryCode));
    setNationalNumber(removeNonDigitInput(changed.nationalNumber ?? nationalNumber));
    setError(null);
    setEdited(true);
  };

  // The callback above uses this constant, so `usePhoneOtp` must not call it before the render has
  // reached this line.
  const openVerification = () => {
    // Don't use `navigate` of `useNavigation`: it waits 200 ms, and the user could open another screen meanwhile.
    dispatch(
      navigate(
        routeName === 'LoginWithPhoneNumber' ? 'LoginVerifyPhoneNumber' : 'VerifyPhoneNumber',
        {
          ...params,
          ...number,
          isAuthenticateAction,
          title,
          backScreenKey: key,
        },
      ),
    );
    // Clear the field, because users only return to this screen to enter another number.
    change({ nationalNumber: '' });
  };

  const handleContinuePress = () => {
    Keyboard.dismiss();
    Tracker.fire(EVT_TRACK_NAME.MOBILE_LOGIN_CONTINUE_EVENT);
    // Sent in addition to the first event, only if the opener has named the view it came from.
    if (params.originateFromView) {
      Tracker.fire(
        EVT_TRACK_NAME.MOBILE_LOGIN_CONTINUE_ORIGINATE_FROM_VIEW_EVENT,
        params.originateFromView,
        getSsoAccountId(getState().auth),
      );
    }
    // Runs on each press, so a valid number also clears the error of the last attempt. With an
    // error, no code is requested.
    const inputError = getPhoneNumberError(number, boundPhone);
    setError(inputError);
    if (inputError) return;
    const action = getOtpPurpose(isAuthenticateAction, boundPhone);
    // The `'1'` asks the server to check whether another member has the number. If so,
    // `PhoneMergePrompt` can offer a merge.
    dispatch(SessionActions.requestPhoneOtpRequest(action, phoneNumber, '1'));
  };

  // Before the first edit, an incomplete number sets `nickNameIsEmpty` but not `disabled`, so a
  // press still reaches the validation. After an edit it sets both.
  const isComplete = verifyInput(number);
  useHeader({
    title,
    right: (
      <NavBarTextButton
        text={t('continue')}
        isLoading={isPending}
        disabled={isEdited && !isComplete}
        nickNameIsEmpty={!isComplete}
        handlePressed={handleContinuePress}
      />
    ),
  });

  // Reads the auth state when the screen mounts. Later changes of the session don't send the event
  // again.
  const trackView = useEffectEvent(() =>
    Tracker.fire(EVT_TRACK_NAME.BIND_PHONE_SCREEN_VIEW, hasSsoSession(getState().auth)),
  );
  useEffect(() => trackView(), []);

  return (
    <FormScreen>
      <PhoneNumberInput
        code={countryCode}
        number={nationalNumber}
        handleCountryCodeInputChange={(text) => change({ countryCode: text })}
        handleNationalNumberChange={(text) => change({ nationalNumber: text })}
        handleClearPhoneNumberPress={() => change({ nationalNumber: '' })}
        isPhoneError={error !== null}
        isPending={isPending}
      />
      <FieldError reason={error} />
      <Text allowFontScaling={false} style={style.tip}>
        {t(isAuthenticateAction ? 'loginByPhoneTip' : 'bindPhoneNumberTip')}
      </Text>
      <TncPrivacyText />
      <PhoneMergePrompt phoneNumber={phoneNumber} />
    </FormScreen>
  );
}

const styles = StyleFactory.createStyle(({ style }) => ({
  tip: { ...style.p3Dim, marginVertical: 12 },
}));
