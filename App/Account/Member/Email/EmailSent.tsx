/*
 * Confirms that a verification email was requested, and offers to send it again or to finish. The
 * wording depends on `isOutcomeUnknown` in the store: if it is true, the text says only that the
 * email may have arrived. Both controls dispatch session actions and keep no local state, so what
 * follows a press is decided by the store.
 */
import { Text, View } from 'react-native';
import { useHeader } from '@/Components/Header/useHeader';
import { useTranslate } from '@/I18n/translator';
import { useDispatch, useSelector } from '@/Store/hooks';
import { StyleFactory } from '@/Themes/StyleFactory';
import { useThemeStyle } from '@/Themes/ThemeContext';
import { FormButton } from '../Form/FormButton';
import { type EmailOtpPurpose, SessionActions } from '../SessionRedux';

/**
 * `action` is the purpose of the first request. Resending passes it on unchanged together with
 * `email`, so the new link serves the same purpose as the first one.
 */
type Props = { email: string; action: EmailOtpPurpose };

/** Shows the email address that the verification link was sent to. */
export function EmailSent({ email, action }: Props) {
  const t = useTranslate();
  const style = useThemeStyle(styles);
  const dispatch = useDispatch();
  // Read from the store on each render, so the message also changes if a resend ends differently.
  const { isOutcomeUnknown } = useSelector(({ session }) => session.otp.email);
  useHeader({ right: null });
  return (
    <>
      <Text allowFontScaling={false} style={style.message}>
        {t(isOutcomeUnknown ? 'mayHaveArrived' : 'verificationEmailSentMessage')}
      </Text>
      <Text allowFontScaling={false} style={style.email}>
        {email}
      </Text>
      <View style={style.divider} />
      <Text allowFontScaling={false} style={style.tip}>
        {t('verificationEmailTip2')}
      </Text>
      <Text allowFontScaling={false} style={style.tip}>
        {t('verificationEmailTip3')}
        <Text
          role="link"
          style={style.link}
          onPress={() => dispatch(SessionActions.resendRequestEmailOtpRequest(action, email))}
        >
          {t('resendVerificationEmail')}
        </Text>
      </Text>
      <View style={style.button}>
        <FormButton text={t('finish')} onPress={() => dispatch(SessionActions.redirectLogin())} />
      </View>
    </>
  );
}

const styles = StyleFactory.createStyle(({ colors, style }) => ({
  message: { ...style.p1Dim, textAlign: 'left' },
  email: { ...style.h1, marginVertical: 12 },
  divider: { ...style.divider, marginBottom: 12 },
  tip: { ...style.p2Dim, marginBottom: 8 },
  link: { color: colors.link },
  button: { marginTop: 24 },
}));
