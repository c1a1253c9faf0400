import { useEffect, useEffectEvent, useRef } from 'react';
import { useDispatch, useSelector } from '@/Store/hooks';
import { AccountErrorCodes } from '../AccountErrorCodes';
import { SessionActions, type SessionState } from '../SessionRedux';

type PhoneOtp = SessionState['otp']['phone'];

/**
 * Whether the request for a verification code has failed. False if the phone number belongs to another account, because
 * the app then offers to merge the two accounts.
 */
export const hasCodeRequestFailed = ({ status, errorCode }: PhoneOtp): boolean =>
  status === 'requestError' && errorCode !== AccountErrorCodes.BIND_PHONE_USED;

/** Returns the state of the verification code for a phone number, and resets it when the screen closes. */
export function usePhoneOtp(onChange: (now: PhoneOtp, before: PhoneOtp) => void): PhoneOtp {
  const dispatch = useDispatch();
  const otp = useSelector(({ session }) => session.otp.phone);
  const lastOtp = useRef(otp);
  const reportChange = useEffectEvent((now: PhoneOtp) => {
    const before = lastOtp.current;
    lastOtp.current = now;
    if (before !== now) onChange(now, before);
  });
  useEffect(() => reportChange(otp), [otp]);
  useEffect(() => () => void dispatch(SessionActions.resetOtp()), [dispatch]);
  return otp;
}
