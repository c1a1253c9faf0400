import { useEffect, useEffectEvent, useRef } from 'react';
import { useDispatch, useSelector } from '@/Store/hooks';
import { SessionActions, type SessionState } from '../SessionRedux';

type PhoneOtp = SessionState['otp']['phone'];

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
