import { useEffect, useEffectEvent, useRef } from 'react';
import { useDispatch, useSelector } from '@/Store/hooks';
import { AccountErrorCodes } from '../AccountErrorCodes';
import { SessionActions, type SessionState } from '../SessionRedux';

type PhoneOtp = SessionState['otp']['phone'];

/** No code was sent. For a number of another member there can be one: it makes one account out of two. */
export const isCodeRefused = ({ status, errorCode }: PhoneOtp): boolean =>
  status === 'requestError' && errorCode !== AccountErrorCodes.BIND_PHONE_USED;

/** How far the code for a phone number has come, for a screen that asks for it. It is forgotten with the screen. */
export function usePhoneOtp(onChange: (now: PhoneOtp, before: PhoneOtp) => void): PhoneOtp {
  const dispatch = useDispatch();
  const otp = useSelector(({ session }) => session.otp.phone);
  const last = useRef(otp);
  const follow = useEffectEvent((now: PhoneOtp) => {
    const before = last.current;
    last.current = now;
    if (before !== now) onChange(now, before);
  });
  useEffect(() => follow(otp), [otp]);
  useEffect(() => () => void dispatch(SessionActions.resetOtp()), [dispatch]);
  return otp;
}
