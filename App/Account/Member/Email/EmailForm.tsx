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
import { FormButton } from '../Form/FormButton';
import { Refusal } from '../Form/Refusal';
import { type EmailOtpAction, SessionActions } from '../SessionRedux';
import { validateEmail } from './validateEmail';

type Props = {
  email: string;
  onChange: (email: string) => void;
  action: EmailOtpAction;
  isMember: boolean;
};

/** Takes an address. A link that is sent there proves it; who has a password can use that instead. */
export function EmailForm({ email, onChange, action, isMember }: Props) {
  const t = useTranslate();
  const style = useThemeStyle(styles);
  const dispatch = useDispatch();
  const { navigate } = useNavigation();
  const { key, routeName, params = {} } = useScreen<'BindEmail' | 'LoginWithEmail'>();
  const bound = useSelector(({ session }) => session.profile?.email?.address);
  const { status, errorCode } = useSelector(({ session }) => session.otp.email);
  const focus = useFocusState(true);
  const [mistake, setMistake] = useState<'duplicateEmailMessage' | 'incorrectEmailMessage'>();
  /** One link for each address that is written, unless it failed without a reason. */
  const [isAsked, setAsked] = useState(false);
  const hasFailed = status === 'error' && !errorCode;

  const change = (text: string) => {
    // An address that the phone proposes ends in a space.
    onChange(text.trim());
    setMistake(undefined);
    setAsked(false);
  };
  const requestLink = () => {
    Keyboard.dismiss();
    // To sign in it is his own that he writes.
    if (action !== 'authenticate' && bound && email === bound) {
      return setMistake('duplicateEmailMessage');
    }
    if (isAsked && !hasFailed) return;
    setAsked(true);
    dispatch(SessionActions.requestEmailOtpRequest(action, email));
  };
  const signInByPassword = () => {
    if (!validateEmail(email)) {
      setMistake('incorrectEmailMessage');
      return setAsked(false);
    }
    const { backScreenKey = key, successAction } = params;
    const isInSheet = routeName === 'LoginWithEmail';
    navigate(isInSheet ? 'LoginWithEmailPassword' : 'EmailPassword', {
      email,
      backScreenKey,
      successAction,
    });
  };

  const isPending = status === 'requesting';
  const reason = hasFailed ? 'errorHappenRetry' : 'incorrectEmailMessage';
  const refusal = mistake ?? (status === 'error' ? reason : undefined);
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
        isError={refusal !== undefined}
      />
      <Refusal reason={refusal} />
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
            onPress={signInByPassword}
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

const styles = StyleFactory.createStyle(({ style }) => ({
  tip: { ...style.p3Dim, marginVertical: 12 },
  buttons: { flexDirection: 'row', justifyContent: 'space-between' },
  button: { width: (Metrics.screenWidth - 3 * Metrics.mediumSpace) / 2 },
}));
