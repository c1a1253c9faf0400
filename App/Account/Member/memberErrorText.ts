import { type PlainTextKey, t } from '@/I18n/translator';
import { AccountErrorCodes } from './AccountErrorCodes';

type Meaning = PlainTextKey | { phone: PlainTextKey; other: PlainTextKey };

const meanings: Readonly<Partial<Record<number, Meaning>>> = {
  30003: {
    phone: 'phoneNumberVerificationCodeNotFoundOrUsed',
    other: 'emailVerificationCodeNotFoundOrUsed',
  },
  30004: 'incorrectPhoneNumberMessage',
  30012: 'phoneNumberIsBound',
  [AccountErrorCodes.ALREADY_HAS_PHONE]: 'accountMerge.errorMessage.alreadyHasPhone',
  [AccountErrorCodes.LOGIN_NOT_FOUND]: 'accountMerge.errorMessage.mergeFailure',
  [AccountErrorCodes.LOGIN_SAVE_FAILED]: 'accountMerge.errorMessage.mergeFailure',
  52001: { phone: 'phoneNumberInUse', other: 'emailInUse' },
  62004: 'blockedUsername.containsBadWordsUsername',
  63004: 'socialLoginAlreadyBinded',
  12003: 'blockedUsername.blockedUsername',
};

/** What the member service means by its code, which depends on what it was asked about. */
export function memberErrorText(code: number, about: 'phone' | 'other' = 'other'): string {
  const meaning = meanings[code] ?? 'errorHappenRetry';
  return t(typeof meaning === 'string' ? meaning : meaning[about]);
}
