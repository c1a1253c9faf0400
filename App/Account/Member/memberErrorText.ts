/*
 * Turns an error code of the member API into a translated message. The code selects a translation
 * key, or a pair of keys from which `subject` picks one, and `t` translates the result.
 */
import { type PlainTextKey, t } from '@/I18n/translator';
import { AccountErrorCodes } from './AccountErrorCodes';

type ErrorText = PlainTextKey | { phone: PlainTextKey; other: PlainTextKey };

const errorTexts: Readonly<Partial<Record<number, ErrorText>>> = {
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

/** Returns the message for an error code of the member API. Some codes have another meaning for phone numbers. */
export function memberErrorText(code: number, subject: 'phone' | 'other' = 'other'): string {
  // A code without an entry falls back to the general key. Code 52001 gives `phoneNumberInUse` for
  // 'phone' and `emailInUse` by default, while 30004 has a single key, so the subject changes
  // nothing.
  const text = errorTexts[code] ?? 'errorHappenRetry';
  return t(typeof text === 'string' ? text : text[subject]);
}
