import { AccountErrorCodes, isMergeError } from './AccountErrorCodes';
import { persistOutboundTransform, Session, SessionActions, StateRecord } from './SessionRedux';
import { generateAlias, handleLoginMethodConversionToGTM } from './SessionUtils';
import { getUsernameError } from './username';

const after = (...actions: { type: string }[]) =>
  actions.reduce(Session.reducer, StateRecord({ facebookToken: 'kept' }));

const { verifyPhoneOtpSuccess, verifyPhoneOtpError, updateProfileSuccess } = SessionActions;

test.each([
  [{ action: 'merge' }, 'mergeSuccess'],
  [{ user_id: 7 }, 'validateSuccess'],
])('a phone answered with %j ends in "%s"', (profile, status) => {
  expect(after(verifyPhoneOtpSuccess(profile)).otp.phone).toMatchObject({ status, errorCode: 0 });
});

test.each([
  [30014, 'validateError'],
  [AccountErrorCodes.ALREADY_HAS_PHONE, 'mergeError'],
  [AccountErrorCodes.LOGIN_NOT_FOUND, 'mergeError'],
  [AccountErrorCodes.LOGIN_SAVE_FAILED, 'mergeError'],
  [30018, 'validateError'],
  [null, 'validateError'],
])('a code refused with %j ends in "%s"', (errorCode, status) => {
  expect(after(verifyPhoneOtpError(errorCode)).otp.phone).toMatchObject({ status, errorCode });
  expect(isMergeError(errorCode)).toBe(status === 'mergeError');
});

test('a link that is sent again does not take the news away that one was sent', () => {
  const { requestEmailOtpSuccess, resendRequestEmailOtpRequest } = SessionActions;
  const { otp } = after(requestEmailOtpSuccess(), resendRequestEmailOtpRequest('bind', 'a@b.c'));
  expect(otp.email.status).toBe('sent');
});

test('of two answers with the member only the second counts, and the providers stay known', () => {
  const { profile, facebookToken } = after(
    updateProfileSuccess({ name: 'first', district: '3' }),
    updateProfileSuccess({ name: 'second' }),
  );
  expect([profile?.name, profile?.district, facebookToken]).toEqual(['second', null, 'kept']);
});

test('an earlier version kept the end of the session under another name', () => {
  const read = (stored: object) => persistOutboundTransform(StateRecord(stored));
  expect(read({ accessTokenExpire: 5 }).userTokenExpirationTs).toBe(5);
  expect(read({ accessTokenExpire: 5, userTokenExpirationTs: 9 }).userTokenExpirationTs).toBe(9);
});

test.each([
  ['', null],
  ['a'.repeat(32), null],
  ['a'.repeat(33), 'blockedUsername.excessMaxLength'],
  ['海'.repeat(16), null],
  ['海'.repeat(17), 'blockedUsername.excessMaxLength'],
  [`${'😀'.repeat(8)}`, null],
  [`${'😀'.repeat(8)}a`, 'blockedUsername.excessMaxLength'],
  [`${'海'.repeat(17)}\u3000`, 'blockedUsername.containsSpaceEnds'],
])('the nickname "%s" is refused for %s', (name, reason) => {
  expect(getUsernameError(name)).toBe(reason);
});

test('a generated name takes the whole range of numbers', () => {
  const random = jest.spyOn(Math, 'random');
  const drawn = [0, 0.9999999].map((value) => {
    random.mockReturnValueOnce(value);
    return generateAlias('user_', 10, 12);
  });
  expect(drawn).toEqual(['user_10', 'user_12']);
});

test('the way to sign in is told by provider first', () => {
  const member = updateProfileSuccess({ logins: [{ method: 'phone' }, { method: 'email' }] });
  const state = after(member);
  expect(handleLoginMethodConversionToGTM(state)).toBe('Facebook');
  expect(handleLoginMethodConversionToGTM(state.set('facebookToken', null))).toBe('Email');
});
