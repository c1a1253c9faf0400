import { appApi } from '@/Backend/clients';
import type { ActionOf } from '@/Store/action';
import { type SagaGenerator, select } from '@/Store/effects';
import { AccountErrorCodes } from '../AccountErrorCodes';
import { bindLoginToMember, callMemberApi, type MemberResponse } from '../callMemberApi';
import type { SessionActions } from '../SessionRedux';

type Code = ActionOf<typeof SessionActions.verifyPhoneOtpRequest>;

/** Verifies a phone number with the code that the user has entered. The server accepts each code only once. */
export function* verifyPhoneCode(code: Code): SagaGenerator<MemberResponse> {
  const { isMerge } = yield* select(({ session }) => session.otp.phone);
  return yield* bindLoginToMember(
    submitPhoneCode(code),
    ({ method, verified, country_code, national_number }) =>
      method === 'phone' && verified && `+${country_code}${national_number}` === code.phoneNumber,
    isMerge ? { action: 'merge' } : {},
  );
}

function* submitPhoneCode({ phoneNumber, verificationCode }: Code): SagaGenerator<MemberResponse> {
  const { uncertainCode } = yield* select(({ session }) => session.otp.phone);
  const response = yield* callMemberApi(
    appApi.verifyOtp({ method: 'phone', authId: phoneNumber, token: verificationCode }),
  );
  // The server accepts a code only once. An earlier request that got no response may have used this code.
  const mayBeAccepted =
    response.errorCode === AccountErrorCodes.CODE_WRONG_OR_USED &&
    verificationCode === uncertainCode;
  return mayBeAccepted ? { ...response, errorCode: null, isOutcomeUnknown: true } : response;
}
