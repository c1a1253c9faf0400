import { type Form, getMemberStore, isProfileField, type Member } from '../members.ts';
import { getPointAccounts } from '../points/pointAccounts.ts';
import { get, post, type Request, type Service } from '../service.ts';

/**
 * The member API. Test accounts:
 *
 * | phone (852)       | entered by a guest              | entered by a signed-in member                  |
 * | ----------------- | ------------------------------- | ---------------------------------------------- |
 * | 9111 0001         | signs in as 阿莲                | merges the account with 阿莲's                 |
 * | 9111 0015, 16, 17 | signs in as 老周, 小满, 方姐    | merging fails with 30015, 30016, 30017         |
 * | 9111 0004         | invalid phone number (30004)    | invalid phone number (30004)                   |
 * | 9111 0012, 0052   | code is rejected (30012, 52001) | code is rejected (30012, 52001)                |
 * | any other         | signs up a new member           | links the number to the account                |
 *
 * The verification code is always 123456. Other codes are rejected (30003).
 *
 * | email                | entered by a guest                     | entered by a signed-in member        |
 * | -------------------- | -------------------------------------- | ------------------------------------ |
 * | alian@vornix.example | signs in as 阿莲, password "sandbox"   | rejected (52001)                     |
 * | any other            | the emailed link signs up a new member | the emailed link adds the address    |
 *
 * The token in an emailed link is the email address: `verifyEmailRequest('alian@vornix.example')`.
 *
 * The Facebook and Google tokens "facebook-2" and "google-2" belong to 阿莲. Other tokens sign up a new member.
 *
 * Nicknames that contain "管理员" or "代开发票" are rejected (12003, 62004).
 */
export const appApi: Service = (sandbox) => {
  const members = getMemberStore(sandbox);
  const pointAccounts = getPointAccounts(sandbox);
  /** Requested verifications, by phone number or email address. `requester` is the signed-in member. */
  const pendingVerifications = new Map<string, { action: string; requester?: Member }>();
  /** Returns the verification and deletes it, as it can be used only once. */
  const takePendingVerification = (authId = '') => {
    const verification = pendingVerifications.get(authId);
    pendingVerifications.delete(authId);
    return verification;
  };

  const route = (path: string, handle: (form: Form) => object) =>
    post(path, ({ body }: Request) => handle((body ?? {}) as Form));

  /** Links the phone number or email address to the member. Guests sign in as its owner, or as a new member. */
  function completeVerification(
    method: 'phone' | 'email',
    authId: string,
    requester: Member | undefined,
  ) {
    const owner = members.findByLogin(method, authId);
    const member = requester ?? owner ?? members.create();
    if (owner !== member) members.bind(member, method, authId);
    return createSuccessResponse(members.toMemberResponse(member));
  }

  return [
    route('member/member_login.json', ({ method = '', auth_id = '', auth_secret }) => {
      const member = members.findByLogin(method, auth_id);
      if (method === 'email') {
        const isRight = member !== undefined && member.password === auth_secret;
        return isRight
          ? createSuccessResponse(members.toMemberResponse(member))
          : createErrorResponse(30001);
      }
      if (member) return createSuccessResponse(members.toMemberResponse(member));
      const created = members.create();
      members.bind(created, method, auth_id);
      return createSuccessResponse(members.toMemberResponse(created));
    }),
    route('member/member_reset_password.json', ({ token = '', password }) => {
      const member = takePendingVerification(token) && members.findByLogin('email', token);
      if (!member || !password) return createErrorResponse(30003);
      member.password = password;
      return createSuccessResponse(members.toMemberResponse(member));
    }),
    route('member/member_bind_social_login.json', ({ method = '', auth_id = '', user_token }) => {
      const member = members.findByToken(user_token);
      if (!member) return createErrorResponse(30001);
      if (members.findByLogin(method, auth_id)) return createErrorResponse(63004);
      members.bind(member, method, auth_id);
      return createSuccessResponse(members.toMemberResponse(member));
    }),
    route('member/member_unbind_login.json', ({ method, user_token }) => {
      const member = members.findByToken(user_token);
      if (!member) return createErrorResponse(30001);
      member.logins = member.logins.filter((login) => login.method !== method);
      return createSuccessResponse(members.toMemberResponse(member));
    }),
    route('member/member_request_otp', (form) => {
      const { method = '', auth_id = '', action = '', user_token, is_check_used } = form;
      const requester = members.findByToken(user_token);
      const owner = members.findByLogin(method, auth_id);
      const belongsToOther =
        owner !== undefined && owner !== requester && action !== 'authenticate';
      if (auth_id.endsWith('91110004')) return createErrorResponse(30004);
      if (method === 'phone' && belongsToOther && is_check_used === '1')
        return createErrorResponse(40013);
      if (method === 'email') {
        if (!/^\S+@\S+\.\w+$/.test(auth_id)) return createErrorResponse(30005);
        if (action === 'forget_password' ? !owner : belongsToOther)
          return createErrorResponse(52001);
      }
      pendingVerifications.set(auth_id, { action, requester });
      return createSuccessResponse();
    }),
    route('member/member_verify_otp', ({ auth_id = '', token }) => {
      const verification = token === '123456' ? takePendingVerification(auth_id) : undefined;
      if (!verification) return createErrorResponse(30003);
      const code = { '12': 30012, '52': 52001 }[/\+8529111.*(..)$/.exec(auth_id)?.[1] ?? ''];
      if (code) return createErrorResponse(code);
      const { action, requester } = verification;
      const owner = members.findByLogin('phone', auth_id);
      if (action !== 'merge' || !owner) return completeVerification('phone', auth_id, requester);
      if (owner.mergeError) return createErrorResponse(owner.mergeError);
      const member = requester ?? members.create();
      // The accounts are already merged if the app has not received the response to an earlier merge and tries again.
      if (member !== owner) {
        pointAccounts.merge(member.id, owner.id);
        members.merge(member, owner);
      }
      return createSuccessResponse({ ...members.toMemberResponse(member), action });
    }),
    route('member/member_verify_email.json', ({ emailtoken = '' }) => {
      const verification = takePendingVerification(emailtoken);
      return verification
        ? completeVerification('email', emailtoken, verification.requester)
        : createErrorResponse(30003);
    }),
    route('member/member_update_profile', ({ user_token, ...form }) => {
      const member = members.findByToken(user_token);
      if (!member) return createErrorResponse(30001);
      const rejectedName = rejectedNames.find(({ word }) => form.first_name?.includes(word));
      if (rejectedName)
        return {
          meta: { code: rejectedName.code },
          response: { error_codes: [rejectedName.reason] },
        };
      for (const [name, value] of Object.entries(form)) {
        if (isProfileField(name) && value !== undefined) member[name] = value;
      }
      member.isNew = false;
      return { meta: { code: 200 }, response: members.toMemberResponse(member) };
    }),
  ];
};

/** Returns whether the publisher has signed out the member. Never true in the sandbox. */
export const accounts: Service = () => [get('accounts/status', () => ({ forceLogout: false }))];

const createSuccessResponse = (profile?: object) => ({
  meta: { code: 200 },
  response: { profile },
});
const createErrorResponse = (code: number) => ({ meta: { code: 400, error_codes: [code] } });

const rejectedNames = [
  { word: '管理员', code: 400, reason: 12003 },
  // This rejection has the success code 200 in `meta`.
  { word: '代开发票', code: 200, reason: 62004 },
];
