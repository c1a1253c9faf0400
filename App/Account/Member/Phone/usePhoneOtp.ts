import { useEffect, useEffectEvent, useRef } from 'react';
import { useDispatch, useSelector } from '@/Store/hooks';
import { AccountErrorCodes } from '../AccountErrorCodes';
import { SessionActions, type SessionState } from '../SessionRedux';

type PhoneOtp = SessionState['otp']['phone'];

/** Whether to show an error. If the number belongs to another account, the app offers to merge the accounts instead. */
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
