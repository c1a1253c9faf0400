/*
 * Reads the member from untyped data, either from an answer of the member service or from what the
 * device has kept. `parseMember` renames the service's fields and splits them into tokens and a
 * profile, and `parseProfile` reads that profile shape back, so a field added to one has to be
 * added to the other. `parseNextSteps` looks at the same answer for what `changeMember` has to do
 * besides storing the member. The logins keep the service's field names in both shapes, which lets
 * both share `parseLogin`.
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
const isSet = optional(flag, false);

export type LoginMethod = 'phone' | 'email' | 'facebook' | 'google';

/** One way for the member to sign in. */
export type Login = Parser.Output<typeof parseLogin>;
/**
 * Only `method` is required. It may be a text outside `LoginMethod`; such a login stays in the
 * list but is never picked as phone or email.
 */
const parseLogin = fields({
  method: text,
  auth_id: textOrNull,
  verified: isSet,
  national_number: textOrNull,
  country_code: textOrNull,
});

const parseReferral = fields({
  code: text,
  code_used_count: optional(number, 0),
  is_being_referred: isSet,
  link: textOrNull,
});

/**
 * Give new fields a default as well: the fallback in `parseMember` is this parser's result for
 * `{}`.
 */
const parseAnswer = fields({
  user_token: textOrNull,
  comment_user_jwt: textOrNull,
  getstream_feed_token: textOrNull,
  user_jwt: textOrNull,
  user_id: textOrNull,
  account_id: textOrNull,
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

/** The member, as every sign-in of the member service answers. */
export function parseMember(profileData: unknown) {
  // Without an answer the member has null fields and no logins, so `changeMember` can compare
  // `accountId` with null instead of handling a missing member.
  const answer = logParseErrors('the member', () =>
    optional(parseAnswer, parseAnswer({}))(profileData),
  );
  // The expiry is derived from `user_jwt`, the same token that is stored as `userJwt`, so the two
  // belong together. `authId` is taken from whichever login comes first and is null for an empty
  // list; it need not belong to the phone or email below.
  return {
    commentUserJwt: answer.comment_user_jwt,
    accessToken: answer.user_token,
    getstreamFeedToken: answer.getstream_feed_token,
    userTokenExpirationTs: getJwtExpTsInMS(answer.user_jwt),
    profile: {
      userId: answer.user_id,
      authId: answer.logins[0]?.auth_id ?? null,
      accountId: answer.account_id,
      name: answer.name,
      firstName: answer.first_name,
      lastName: answer.last_name,
      avatar: answer.avatar,
      phone: phoneOf(answer.logins),
      gender: answer.gender,
      email: emailOf(answer.logins),
      dob: answer.dob,
      district: answer.district,
      districtExtra: answer.district_extra,
      logins: answer.logins,
      isEdmSubscribed: answer.edm_status === 'subscribed',
      isNewAccount: answer.is_new_account,
      userJwt: answer.user_jwt,
      referral: answer.referral && {
        code: answer.referral.code,
        codeUsedCount: answer.referral.code_used_count,
        isBeingReferred: answer.referral.is_being_referred,
        link: answer.referral.link,
      },
    },
  };
}

/** The profile above, as the device has kept it. */
export const parseProfile = fields({
  userId: textOrNull,
  authId: textOrNull,
  // Another id would be another member.
  accountId: optional(id, null),
  name: textOrNull,
  firstName: textOrNull,
  lastName: textOrNull,
  avatar: textOrNull,
  phone: optional(
    fields({ nationalNumber: textOrNull, countryCode: textOrNull, isVerified: isSet }),
    null,
  ),
  gender: textOrNull,
  email: optional(fields({ address: textOrNull, isVerified: isSet }), null),
  dob: textOrNull,
  district: textOrNull,
  districtExtra: textOrNull,
  logins: optional(list(parseLogin), []),
  isEdmSubscribed: isSet,
  isNewAccount: optional(flag, true),
  userJwt: textOrNull,
  referral: optional(
    fields({
      code: text,
      codeUsedCount: optional(number, 0),
      isBeingReferred: isSet,
      link: textOrNull,
    }),
    null,
  ),
});

/**
 * These fields sit beside the profile's own at the top level. That is why `askForLogin` can spread
 * `besides` over a fetched profile and have it read here as if the lost answer had said it.
 */
const parseNext = fields({
  action: textOrNull,
  is_new_account: isSet,
  bookmark_article_ids: optional(list(unchecked), []),
});

/** What the answer means for the steps that follow it. */
export function parseNextSteps(profileData: unknown) {
  // Only the exact text 'merge' counts as a merge, on which `changeMember` leaves the member
  // session before storing the new one. Any other action, or none, gives false.
  const answer = optional(parseNext, parseNext({}))(profileData);
  return {
    isMerge: answer.action === 'merge',
    isNewAccount: answer.is_new_account,
    bookmarks: answer.bookmark_article_ids,
  };
}

const isBy = (wanted: LoginMethod) => (login: Login) => login.method === wanted;

/**
 * If there are several phone logins, the first one wins, even if a later one is verified.
 */
function phoneOf(logins: readonly Login[]) {
  const login = logins.find(isBy('phone'));
  return login
    ? {
        nationalNumber: login.national_number,
        countryCode: login.country_code,
        isVerified: login.verified,
      }
    : null;
}

/**
 * Null means that there is no email login. A login without `auth_id` still gives an object, with a
 * null address.
 */
function emailOf(logins: readonly Login[]) {
  const login = logins.find(isBy('email'));
  return login ? { address: login.auth_id, isVerified: login.verified } : null;
}
