import { appApi } from '@/Backend/clients';
import type { ActionOf } from '@/Store/action';
import { type SagaGenerator, select } from '@/Store/effects';
import { AccountErrorCodes } from '../AccountErrorCodes';
import { askForLogin, askMember, type MemberAnswer } from '../askMember';
import type { SessionActions } from '../SessionRedux';

type Code = ActionOf<typeof SessionActions.verifyPhoneOtpRequest>;

/** Sends the code that proves a phone number. It counts once, also when the answer gets lost. */
export function* sendCode(code: Code): SagaGenerator<MemberAnswer> {
  const { isMerge } = yield* select(({ session }) => session.otp.phone);
  return yield* askForLogin(
    ask(code),
    ({ method, verified, country_code, national_number }) =>
      method === 'phone' && verified && `+${country_code}${national_number}` === code.phoneNumber,
    isMerge ? { action: 'merge' } : {},
  );
}

function* ask({ phoneNumber, verificationCode }: Code): SagaGenerator<MemberAnswer> {
  const { lostCode } = yield* select(({ session }) => session.otp.phone);
  const answer = yield* askMember(
    appApi.verifyOtp({ method: 'phone', authId: phoneNumber, token: verificationCode }),
  );
  // Sent again by the reader, it may be refused because it has counted.
  const hasCounted =
    answer.errorCode === AccountErrorCodes.CODE_WRONG_OR_USED && verificationCode === lostCode;
  return hasCounted ? { ...answer, errorCode: null, isLost: true } : answer;
}
