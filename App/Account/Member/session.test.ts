/*
 * Runs the session reducer and its helper functions on small inputs and checks the resulting
 * status, profile or text. The reducer tests share `reduce`, which plays a sequence of actions on
 * a fresh state, so no test depends on another. The tests of the nickname check, the alias and the
 * migration call their functions directly.
 */
import { AccountErrorCodes, isMergeError } from './AccountErrorCodes';
import { Session, SessionActions, StateRecord } from './SessionRedux';
import { generateAlias, handleLoginMethodConversionToGTM } from './SessionUtils';
import { getUsernameError } from './username';

/**
 * Starts with a Facebook token in the state, which the tests on profile replacement and login
 * method rely on.
 */
const reduce = (...actions: { type: string }[]) =>
  actions.reduce(Session.reducer, StateRecord({ facebookToken: 'kept' }));

const { verifyPhoneOtpSuccess, verifyPhoneOtpError, updateProfileSuccess } = SessionActions;

test.each([
  [{ action: 'merge' }, 'mergeSuccess'],
  [{ user_id: 7 }, 'validateSuccess'],
])('the response %j to a phone verification sets the status "%s"', (profile, status) => {
  expect(reduce(verifyPhoneOtpSuccess(profile)).otp.phone).toMatchObject({ status, errorCode: 0 });
});

test.each([
  [30014, 'validateError'],
  [AccountErrorCodes.ALREADY_HAS_PHONE, 'mergeError'],
  [AccountErrorCodes.LOGIN_NOT_FOUND, 'mergeError'],
  [AccountErrorCodes.LOGIN_SAVE_FAILED, 'mergeError'],
  [30018, 'validateError'],
  [null, 'validateError'],
])('the error code %j of a phone verification sets the status "%s"', (errorCode, status) => {
  expect(reduce(verifyPhoneOtpError(errorCode)).otp.phone).toMatchObject({ status, errorCode });
  // Ties `isMergeError` to the reducer: a code must count as a merge error exactly when the status
  // is "mergeError". A missing code counts as a validation error.
  expect(isMergeError(errorCode)).toBe(status === 'mergeError');
});

test('resending the email link keeps the status "sent"', () => {
  const { requestEmailOtpSuccess, resendRequestEmailOtpRequest } = SessionActions;
  const { otp } = reduce(requestEmailOtpSuccess(), resendRequestEmailOtpRequest('bind', 'a@b.c'));
  expect(otp.email.status).toBe('sent');
});

test("a new profile replaces the previous one completely, but keeps the providers' tokens", () => {
  const { profile, facebookToken } = reduce(
    updateProfileSuccess({ name: 'first', district: '3' }),
    updateProfileSuccess({ name: 'second' }),
  );
  // The second profile has no district, so null proves that the "3" of the first one wasn't merged
  // in.
  expect([profile?.name, profile?.district, facebookToken]).toEqual(['second', null, 'kept']);
});

test('migrates the expiration time that earlier versions stored with another name', () => {
  const migrate = (stored: object) => Session.stored?.read?.(StateRecord(stored));
  expect(migrate({ accessTokenExpire: 5 })?.userTokenExpirationTs).toBe(5);
  // If both names are stored, the current one wins: 9, not 5.
  expect(migrate({ accessTokenExpire: 5, userTokenExpirationTs: 9 })?.userTokenExpirationTs).toBe(
    9,
  );
});

// The limit is 32 units. 16 Chinese characters give 16 + 16 = 32 and pass, 17 give 34. An emoji
// has two UTF-16 units that both count twice, so 8 emoji give 32 and one more "a" gives 33. The
// last name is also too long, but the check for spaces comes first, and `trim` removes the
// ideographic space too.
test.each([
  ['', null],
  ['a'.repeat(32), null],
  ['a'.repeat(33), 'blockedUsername.excessMaxLength'],
  ['海'.repeat(16), null],
  ['海'.repeat(17), 'blockedUsername.excessMaxLength'],
  [`${'😀'.repeat(8)}`, null],
  [`${'😀'.repeat(8)}a`, 'blockedUsername.excessMaxLength'],
  [`${'海'.repeat(17)}\u3000`, 'blockedUsername.containsSpaceEnds'],
])('the nickname "%s" has the error %s', (name, error) => {
  expect(getUsernameError(name)).toBe(error);
});

// Replaces the random number by both ends of its range, 0 and almost 1. Each mocked value serves
// one call.
test('a generated name can contain the first and the last number of the range', () => {
  const random = jest.spyOn(Math, 'random');
  const names = [0, 0.9999999].map((value) => {
    random.mockReturnValueOnce(value);
    return generateAlias('user_', 10, 12);
  });
  expect(names).toEqual(['user_10', 'user_12']);
});

test('reports Facebook as the login method before email', () => {
  const member = updateProfileSuccess({ logins: [{ method: 'phone' }, { method: 'email' }] });
  const state = reduce(member);
  expect(handleLoginMethodConversionToGTM(state)).toBe('Facebook');
  expect(handleLoginMethodConversionToGTM(state.set('facebookToken', null))).toBe('Email');
});
