/*
 * Shows the email form until the store reports the link as sent, then the page that says so. The
 * address is held here, above both, so it survives the switch.
 */
import { useEffect, useEffectEvent, useState } from 'react';
import { ScreenNames } from '@/Analytics/ScreenNames';
import { Tracker } from '@/Analytics/Tracker';
import { FormScreen } from '@/Components/FormScreen';
import { useScreen } from '@/Navigation/useNavigation';
import { useDispatch, useSelector } from '@/Store/hooks';
import { getOtpPurpose } from '../Form/getOtpPurpose';
import { SessionActions } from '../SessionRedux';
import { hasMemberSession } from '../SessionUtils';
import { EmailForm } from './EmailForm';
import { EmailSent } from './EmailSent';

/** Sends a link to the user's email address, to sign in or to bind the address to the account. */
export function BindEmail() {
  const dispatch = useDispatch();
  const { params = {} } = useScreen<'BindEmail' | 'LoginWithEmail'>();
  const isMember = useSelector(({ session }) => hasMemberSession(session));
  const bound = useSelector(({ session }) => session.profile?.email ?? null);
  const isSent = useSelector(({ session }) => session.otp.email.status === 'sent');
  // The bound address is just the starting value; a later change in the session doesn't overwrite
  // what the user typed.
  const [email, setEmail] = useState(bound?.address ?? '');

  // An effect event, so becoming a member while the screen is open doesn't track a second view.
  const trackView = useEffectEvent(() =>
    Tracker.trackScreenView(isMember ? ScreenNames.BIND_EMAIL : ScreenNames.EMAIL_LOGIN),
  );
  useEffect(() => {
    trackView();
    // A 'sent' left in the store would make the next visit open with `EmailSent`.
    return () => void dispatch(SessionActions.resetOtp());
  }, [dispatch]);

  // Switching unmounts the form, which loses its own errors and its `isRequested`.
  const Content = isSent ? EmailSent : EmailForm;
  return (
    <FormScreen>
      <Content
        email={email}
        onChange={setEmail}
        isMember={isMember}
        action={getOtpPurpose(params.isAuthenticateAction, bound)}
      />
    </FormScreen>
  );
}
