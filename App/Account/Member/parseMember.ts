/*
 * Turns untyped member API data into the camelCase objects that the session and the sign-in sagas
 * use. `parseMember` extracts tokens and the profile, and `parseStepsAfterSignIn` reads other
 * top-level fields of the same data, so one response can go through both. Each falls back to the
 * result of parsing an empty object, so callers get a complete object even when there is no data.
 */
import { getJwtExpTsInMS } from '@/Backend/JwtUtils';
import { logParseErrors } from '@/Backend/parseErrors';
import {
  fields,
  flag,
  id,
  list,
  number,
  optional,
  type Parser,
  text,
  unchecked,
} from '@/Backend/parsers';

const textOrNull = optional(text, null);
const flagOrFalse = optional(flag, false);

export type LoginMethod = 'phone' | 'email' | 'facebook' | 'google';

/** A login method that is bound to the member's account. */
export type Login = Parser.Output<typeof parseLogin>;
/**
 * `method` has no default, unlike the other fields. It is parsed as plain text and not checked
 * against `LoginMethod`.
 */
const parseLogin = fields({
  method: text,
  auth_id: textOrNull,
  verified: flagOrFalse,
  national_number: textOrNull,
  country_code: textOrNull,
});

const parseReferral = fields({
  code: text,
  code_used_count: optional(number, 0),
  is_being_referred: flagOrFalse,
  link: textOrNull,
});

/**
 * Each field needs a default, because `parseMember` parses `{}` with this parser to build its
 * fallback.
 */
const parseRawMember = fields({
  user_token: textOrNull,
  comment_user_jwt: textOrNull,
  getstream_feed_token: textOrNull,
  user_jwt: textOrNull,
  user_id: textOrNull,
  // `id` rejects "" and "0". Otherwise the app would mistake them for the ID of another member.
  account_id: optional(id, null),
  name: textOrNull,
  first_name: textOrNull,
  last_name: textOrNull,
  avatar: textOrNull,
  gender: textOrNull,
  dob: textOrNull,
  district: textOrNull,
  district_extra: textOrNull,
  logins: optional(list(parseLogin), []),
  edm_status: textOrNull,
  is_new_account: optional(flag, true),
  referral: optional(parseReferral, null),
});

/** Parses the member in a response of the member API. */
export function parseMember(profileData: unknown) {
  const member = logParseErrors('the member', () =>
    optional(parseRawMember, parseRawMember({}))(profileData),
  );
  // `authId` comes from the first login, whatever its method, while `phone` and `email` search the
  // list by method. With an email login followed by a phone login, `authId` is the email login's
  // `auth_id` and `phone` comes from the second entry.
  return {
    commentUserJwt: member.comment_user_jwt,
    accessToken: member.user_token,
    getstreamFeedToken: member.getstream_feed_token,
    userTokenExpirationTs: getJwtExpTsInMS(member.user_jwt),
    profile: {
      userId: member.user_id,
      authId: member.logins[0]?.auth_id ?? null,
      accountId: member.account_id,
      name: member.name,
      firstName: member.first_name,
      lastName: member.last_name,
      avatar: member.avatar,
      phone: getPhone(member.logins),
      gender: member.gender,
      email: getEmail(member.logins),
      dob: member.dob,
      district: member.district,
      districtExtra: member.district_extra,
      logins: member.logins,
      isEdmSubscribed: member.edm_status === 'subscribed',
      isNewAccount: member.is_new_account,
      userJwt: member.user_jwt,
      referral: member.referral && {
        code: member.referral.code,
        codeUsedCount: member.referral.code_used_count,
        isBeingReferred: member.referral.is_being_referred,
        link: member.referral.link,
      },
    },
  };
}

/**
 * `is_new_account` defaults to false here but to true in `parseRawMember`. If a response omits it,
 * the profile says new account, yet `redirectUser` skips the default name and the `NewMember`
 * screen.
 */
const parseRawStepsAfterSignIn = fields({
  action: textOrNull,
  is_new_account: flagOrFalse,
  bookmark_article_ids: optional(list(unchecked), []),
});

/** Parses the fields of a response that decide what happens after the sign-in. */
export function parseStepsAfterSignIn(profileData: unknown) {
  const response = optional(parseRawStepsAfterSignIn, parseRawStepsAfterSignIn({}))(profileData);
  return {
    isMerge: response.action === 'merge',
    isNewAccount: response.is_new_account,
    bookmarks: response.bookmark_article_ids,
  };
}

/**
 * Takes the method first and returns a predicate, so the result can be passed straight to `find`.
 */
const createLoginFilterByMethod = (method: LoginMethod) => (login: Login) =>
  login.method === method;

/**
 * Uses the first phone login. Without one the result is null, which
 * `handleLoginMethodConversionToGTM` relies on to tell that there is no phone.
 */
function getPhone(logins: readonly Login[]) {
  const login = logins.find(createLoginFilterByMethod('phone'));
  return login
    ? {
        nationalNumber: login.national_number,
        countryCode: login.country_code,
        isVerified: login.verified,
      }
    : null;
}

/**
 * For an email login the address is in `auth_id`. The object exists even if that address is null,
 * so test `address` where the text itself is needed.
 */
function getEmail(logins: readonly Login[]) {
  const login = logins.find(createLoginFilterByMethod('email'));
  return login ? { address: login.auth_id, isVerified: login.verified } : null;
}
