import { oncePerSandbox } from './service.ts';
import { decodeJwt, signJwt } from './services/auth.ts';

/** The profiles of the single sign-on, by user ID. Changes to a returned profile are visible to all callers. */
export const getProfileStore = oncePerSandbox(() => {
  const profiles = new Map<string, ReturnType<typeof createProfile>>();
  return (uId: string) => {
    const profile = profiles.get(uId) ?? createProfile(uId);
    profiles.set(uId, profile);
    return profile;
  };
});

const createProfile = (uId: string) => ({
  firstName: uId === '8' ? '林远' : '海风',
  gender: 0,
  dateOfBirth: '1990-04-17 00:00:00',
  avatarurlsl: '',
});

export type Form = Readonly<Record<string, string | undefined>>;

type Login = { method: string; auth_id: string };

/** Profile fields that members can edit, by their API names. */
const profileFields = ['first_name', 'gender', 'dob', 'district', 'district_extra'] as const;
type ProfileField = (typeof profileFields)[number];
export const isProfileField = (name: string): name is ProfileField =>
  profileFields.some((one) => one === name);

export type Member = Partial<Record<ProfileField, string>> & {
  id: number;
  logins: Login[];
  password?: string;
  /** The member has signed up but has not set a name yet. */
  isNew: boolean;
  /** If set, merging another account with this one fails with this error code. */
  mergeError?: number;
};

const createPhoneLogin = (lastDigits: string) => ({
  method: 'phone',
  auth_id: `+8529111${lastDigits}`,
});

const createSampleMembers = (): Member[] => [
  {
    id: 5001,
    first_name: '阿莲',
    gender: '2',
    dob: '1988-03-12',
    district: '80',
    isNew: false,
    password: 'sandbox',
    logins: [
      createPhoneLogin('0001'),
      { method: 'email', auth_id: 'alian@vornix.example' },
      { method: 'facebook', auth_id: 'facebook-2' },
      { method: 'google', auth_id: 'google-2' },
    ],
  },
  ...[30015, 30016, 30017].map((mergeError, at) => ({
    id: 5002 + at,
    first_name: ['老周', '小满', '方姐'][at],
    isNew: false,
    mergeError,
    logins: [createPhoneLogin(`00${mergeError - 30000}`)],
  })),
  // Shops that receive points. They never sign in.
  { id: 4001, first_name: '街角书店', isNew: false, logins: [] },
  { id: 4002, first_name: '空空茶馆', isNew: false, logins: [] },
];

const DAY = 24 * 3600;

/** The account ID, which identifies a member in all services except the member API. */
export const getAccountId = (memberId: number) => String(memberId + 70_000);

/** Stores all members. The mocked member API and points API share this store. */
export const getMemberStore = oncePerSandbox(() => {
  let all = createSampleMembers();
  let lastId = 6000;
  const findByLogin = (method: string, authId: string) =>
    all.find(({ logins }) => logins.some((one) => one.method === method && one.auth_id === authId));

  return {
    findByLogin,
    /** Finds a member by token. Also accepts tokens of other services, as they contain the member ID. */
    findByToken: (token: string | undefined) =>
      all.find(({ id }) => id === decodeJwt(token)?.memberId),
    getName: (memberId: number) => all.find(({ id }) => id === memberId)?.first_name ?? '一位会员',
    create() {
      lastId += 1;
      const member: Member = { id: lastId, logins: [], isNew: true };
      all.push(member);
      return member;
    },
    bind(member: Member, method: string, auth_id: string) {
      // A member has at most one login per method.
      const others = member.logins.filter((login) => login.method !== method);
      member.logins = [...others, { method, auth_id }];
    },
    /** Moves the phone number of `other` to `member`, and deletes `other`. */
    merge(member: Member, other: Member) {
      all = all.filter((one) => one !== other);
      const phones = other.logins.filter(({ method }) => method === 'phone');
      member.logins = [...member.logins.filter(({ method }) => method !== 'phone'), ...phones];
      member.first_name ??= other.first_name;
      member.isNew = false;
    },
    toMemberResponse,
  };
});

function toMemberResponse(member: Member) {
  const { id, logins, isNew, first_name = '' } = member;
  const exp = Math.floor(Date.now() / 1000) + DAY;
  const token = (service: string) => signJwt({ memberId: id, service, exp });
  return {
    ...Object.fromEntries(profileFields.map((name) => [name, member[name]])),
    user_id: id,
    account_id: getAccountId(id),
    name: first_name,
    last_name: '',
    is_new_account: isNew,
    edm_status: 'subscribed',
    logins: logins.map(({ method, auth_id }) => ({
      method,
      auth_id,
      verified: true,
      ...(method === 'phone' && splitPhoneNumber(auth_id)),
    })),
    referral: {
      code: `VX${id}`,
      code_used_count: id % 7,
      is_being_referred: false,
      link: `{website}/invite/VX${id}`,
    },
    bookmark_article_ids: [],
    user_jwt: token('userJwt'),
    user_token: token('legacy'),
    comment_user_jwt: token('comment'),
    getstream_feed_token: token('feed'),
  };
}

/** Splits "+85291110001" into country code and number. Supports "+86" and three-digit codes such as "+852". */
function splitPhoneNumber(number: string) {
  const [, country_code, national_number] = /^\+(86|\d{3})(\d+)$/.exec(number) ?? [];
  return { country_code, national_number };
}
