import { type Form, getMemberStore, isProfileField, type Member } from '../members.ts';
import { getPointAccounts } from '../points/pointAccounts.ts';
import { get, post, type Request, type Service } from '../service.ts';

/**
 * The member service. To try it:
 *
 * | phone (852)         |                                                              |
 * | ------------------- | ------------------------------------------------------------ |
 * | 9111 0001           | 阿莲, who signs in with it; another member can merge with her |
 * | 9111 0015, 16, 17   | belong to others; the merge fails with 30015, 30016, 30017   |
 * | 9111 0004           | is no phone number (30004)                                   |
 * | 9111 0012, 9111 0052 | are refused after the code (30012, 52001)                   |
 * | any other           | is free: it is bound, or signs up a new member               |
 *
 * The code is always 123456; any other is refused (30003).
 *
 * | e-mail              |                                                              |
 * | ------------------- | ------------------------------------------------------------ |
 * | alian@vornix.example | 阿莲, with the password "sandbox"                           |
 * | any other           | is free: its link signs up a new member                      |
 *
 * The token in a link is the address that it was sent to: `verifyEmailRequest('alian@vornix.example')`. One that
 * was never asked for is refused.
 *
 * Facebook and Google know the reader by their token. "facebook-2" and "google-2" are 阿莲; any other signs up
 * a new member. Nicknames with "管理员" (12003) or "代开发票" (62004) are refused, the second
 * one behind a `meta` that says 200.
 */
export const appApi: Service = (sandbox) => {
  const members = getMemberStore(sandbox);
  const pointAccounts = getPointAccounts(sandbox);
  /** Who asked for a code or a link, and why, by number or address. */
  const pendingVerifications = new Map<string, { action: string; asker?: Member }>();
  /** Each counts once. */
  const takePendingVerification = (authId = '') => {
    const question = pendingVerifications.get(authId);
    pendingVerifications.delete(authId);
    return question;
  };

  const route = (path: string, answer: (form: Form) => object) =>
    post(path, ({ body }: Request) => answer((body ?? {}) as Form));

  /** A proved number or address signs its member in, or becomes a login of who asked. */
  function completeVerification(
    method: 'phone' | 'email',
    authId: string,
    asker: Member | undefined,
  ) {
    const owner = members.findByLogin(method, authId);
    const member = asker ?? owner ?? members.create();
    if (owner !== member) members.bind(member, method, authId);
    return succeed(members.toResponse(member));
  }

  return [
    route('member/member_login.json', ({ method = '', auth_id = '', auth_secret }) => {
      const member = members.findByLogin(method, auth_id);
      if (method === 'email') {
        const isRight = member !== undefined && member.password === auth_secret;
        return isRight ? succeed(members.toResponse(member)) : fail(30001);
      }
      if (member) return succeed(members.toResponse(member));
      const created = members.create();
      members.bind(created, method, auth_id);
      return succeed(members.toResponse(created));
    }),
    route('member/member_reset_password.json', ({ token = '', password }) => {
      const member = takePendingVerification(token) && members.findByLogin('email', token);
      if (!member || !password) return fail(30003);
      member.password = password;
      return succeed(members.toResponse(member));
    }),
    route('member/member_bind_social_login.json', ({ method = '', auth_id = '', user_token }) => {
      const member = members.findByToken(user_token);
      if (!member) return fail(30001);
      if (members.findByLogin(method, auth_id)) return fail(63004);
      members.bind(member, method, auth_id);
      return succeed(members.toResponse(member));
    }),
    route('member/member_unbind_login.json', ({ method, user_token }) => {
      const member = members.findByToken(user_token);
      if (!member) return fail(30001);
      member.logins = member.logins.filter((login) => login.method !== method);
      return succeed(members.toResponse(member));
    }),
    route('member/member_request_otp', (form) => {
      const { method = '', auth_id = '', action = '', user_token, is_check_used } = form;
      const asker = members.findByToken(user_token);
      const owner = members.findByLogin(method, auth_id);
      const isOfAnother = owner !== undefined && owner !== asker && action !== 'authenticate';
      if (auth_id.endsWith('91110004')) return fail(30004);
      if (method === 'phone' && isOfAnother && is_check_used === '1') return fail(40013);
      if (method === 'email') {
        if (!/^\S+@\S+\.\w+$/.test(auth_id)) return fail(30005);
        if (action === 'forget_password' ? !owner : isOfAnother) return fail(52001);
      }
      pendingVerifications.set(auth_id, { action, asker });
      return succeed();
    }),
    route('member/member_verify_otp', ({ auth_id = '', token }) => {
      const question = token === '123456' ? takePendingVerification(auth_id) : undefined;
      if (!question) return fail(30003);
      const code = { '12': 30012, '52': 52001 }[/\+8529111.*(..)$/.exec(auth_id)?.[1] ?? ''];
      if (code) return fail(code);
      const { action, asker } = question;
      const owner = members.findByLogin('phone', auth_id);
      if (action !== 'merge' || !owner) return completeVerification('phone', auth_id, asker);
      if (owner.mergeError) return fail(owner.mergeError);
      const member = asker ?? members.create();
      // Asked for again, the two are one already.
      if (member !== owner) {
        pointAccounts.merge(member.id, owner.id);
        members.merge(member, owner);
      }
      return succeed({ ...members.toResponse(member), action });
    }),
    route('member/member_verify_email.json', ({ emailtoken = '' }) => {
      const question = takePendingVerification(emailtoken);
      return question ? completeVerification('email', emailtoken, question.asker) : fail(30003);
    }),
    route('member/member_update_profile', ({ user_token, ...form }) => {
      const member = members.findByToken(user_token);
      if (!member) return fail(30001);
      const bad = rejectedNames.find(({ word }) => form.first_name?.includes(word));
      if (bad) return { meta: { code: bad.code }, response: { error_codes: [bad.reason] } };
      for (const [name, value] of Object.entries(form)) {
        if (isProfileField(name) && value !== undefined) member[name] = value;
      }
      member.isNew = false;
      return { meta: { code: 200 }, response: members.toResponse(member) };
    }),
  ];
};

/** Members that the publisher has signed out everywhere; there are none here. */
export const accounts: Service = () => [get('accounts/status', () => ({ forceLogout: false }))];

const succeed = (profile?: object) => ({ meta: { code: 200 }, response: { profile } });
const fail = (code: number) => ({ meta: { code: 400, error_codes: [code] } });

const rejectedNames = [
  { word: '管理员', code: 400, reason: 12003 },
  { word: '代开发票', code: 200, reason: 62004 },
];
