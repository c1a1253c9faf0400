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
import { getSignOnId, isSignedOn } from '../../SignOn/AuthSelectors';
import { getSignInState } from '../../signInState';
import { TncPrivacyText } from '../../TncPrivacyText';
import { getOtpAction } from '../Form/getOtpAction';
import { Refusal } from '../Form/Refusal';
import { SessionActions } from '../SessionRedux';
import { MergeOffer } from './MergeOffer';
import { PhoneNumberInput } from './PhoneNumberInput';
import {
  getFormattedPhoneNumber,
  getPhoneRefusal,
  removeNonDigitInput,
  verifyInput,
} from './phoneNumber';
import { isCodeRefused, usePhoneOtp } from './usePhoneOtp';

/**
 * Has a code sent to the reader's phone. A member binds the number to his account; a number of another account
 * leads to one account out of both. Anybody else signs in with it, whoever has opened the screen.
 */
export function BindPhoneNumber() {
  const t = useTranslate();
  const style = useThemeStyle(styles);
  const { dispatch, getState } = useStore();
  const { key, routeName, params = {} } = useScreen<'BindPhoneNumber' | 'LoginWithPhoneNumber'>();
  const isSeen = useIsScreenFocused();
  const isAuthenticateAction = useSelector(getSignInState) !== 'member';
  const known = useSelector(({ session }) => session.profile?.phone ?? null);
  const bound = isAuthenticateAction ? null : known;

  const [countryCode, setCountryCode] = useState(known?.countryCode ?? '852');
  const [nationalNumber, setNationalNumber] = useState('');
  const number = { countryCode, nationalNumber };
  const phoneNumber = getFormattedPhoneNumber(number);
  const title = t(isAuthenticateAction ? 'phoneLogin' : 'bindPhoneNumber');
  /** Who has not begun is told what is missing when he wants to go on. */
  const [isBegun, setBegun] = useState(false);
  const [refusal, setRefusal] = useState<PlainTextKey | null>(null);

  const { status } = usePhoneOtp((now, before) => {
    if (now.status === 'sent' && before.status === 'requesting' && isSeen) verifyOtp();
    const reason = now.errorCode ? 'incorrectPhoneNumberMessage' : 'errorHappenRetry';
    // Without a number it was asked for above this screen, and is told there.
    setRefusal(nationalNumber && isCodeRefused(now) ? reason : null);
  });
  const isPending = status === 'requesting';

  const change = (changed: Partial<typeof number>) => {
    setCountryCode(removeNonDigitInput(changed.countryCode ?? countryCode));
    setNationalNumber(removeNonDigitInput(changed.nationalNumber ?? nationalNumber));
    setRefusal(null);
    setBegun(true);
  };

  const verifyOtp = () => {
    // At once: later the reader may have gone on.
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
    // Who comes back wants another number.
    change({ nationalNumber: '' });
  };

  const handleContinuePress = () => {
    Keyboard.dismiss();
    Tracker.fire(EVT_TRACK_NAME.MOBILE_LOGIN_CONTINUE_EVENT);
    if (params.originateFromView) {
      Tracker.fire(
        EVT_TRACK_NAME.MOBILE_LOGIN_CONTINUE_ORIGINATE_FROM_VIEW_EVENT,
        params.originateFromView,
        getSignOnId(getState().auth),
      );
    }
    const reason = getPhoneRefusal(number, bound);
    setRefusal(reason);
    if (reason) return;
    const action = getOtpAction(isAuthenticateAction, bound);
    dispatch(SessionActions.requestPhoneOtpRequest(action, phoneNumber, '1'));
  };

  const isComplete = verifyInput(number);
  useHeader({
    title,
    right: (
      <NavBarTextButton
        text={t('continue')}
        isLoading={isPending}
        disabled={isBegun && !isComplete}
        nickNameIsEmpty={!isComplete}
        handlePressed={handleContinuePress}
      />
    ),
  });

  const trackView = useEffectEvent(() =>
    Tracker.fire(EVT_TRACK_NAME.BIND_PHONE_SCREEN_VIEW, isSignedOn(getState().auth)),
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
        isPhoneError={refusal !== null}
        isPending={isPending}
      />
      <Refusal reason={refusal} />
      <Text allowFontScaling={false} style={style.tip}>
        {t(isAuthenticateAction ? 'loginByPhoneTip' : 'bindPhoneNumberTip')}
      </Text>
      <TncPrivacyText />
      <MergeOffer phoneNumber={phoneNumber} />
    </FormScreen>
  );
}

const styles = StyleFactory.createStyle(({ style }) => ({
  tip: { ...style.p3Dim, marginVertical: 12 },
}));
