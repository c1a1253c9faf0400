import { appApi } from '@/Backend/clients';
import { type ApiResponse, isOutcomeUnknown } from '@/Backend/http';
import { fields, list, number, optional, unchecked } from '@/Backend/parsers';
import type { Action } from '@/Store/action';
import { cancelSelf, put, type SagaGenerator, select } from '@/Store/effects';
import type { StoreState } from '@/Store/state';
import { comeBack, leave } from '../leave';
import { getSignOnId } from '../SignOn/AuthSelectors';
import { AccountErrorCodes } from './AccountErrorCodes';
import { type Login, parseMember, parseNextSteps } from './readMember';
import { SessionActions } from './SessionRedux';
import { memberIdSelector } from './SessionSelectors';
import { hasMemberSession } from './SessionUtils';
import { whileMemberStays } from './whileMemberStays';

const { joinSignOn } = SessionActions;

export type MemberAnswer = {
  ok: boolean;
  /** None came, or none that says it: nobody can tell whether it was done. */
  isLost: boolean;
  /** The member, where the question was about one. */
  profileData: unknown;
  /** Why the service refused, if it said so. */
  errorCode: number | null;
  /** How the service sums up its answer. */
  code: number | null;
};

/** Asks the member service. What it tells of somebody who has left would sign him in again. */
export function* askMember(
  sending: SagaGenerator<ApiResponse>,
  ...cancelOn: readonly { readonly type: string }[]
): SagaGenerator<MemberAnswer> {
  return parseAnswer(yield* whileMemberStays(sending, ...cancelOn));
}

/**
 * Asks for a login to become the member's, which counts once. Where no answer comes, his profile stands in for it
 * if it has that login by now; `besides` is what else the answer would have said.
 */
export function* askForLogin(
  asking: SagaGenerator<MemberAnswer>,
  isAsked: (login: Login) => boolean,
  besides: object = {},
): SagaGenerator<MemberAnswer> {
  const answer = yield* asking;
  if (!answer.isLost || !(yield* select(({ session }) => hasMemberSession(session)))) return answer;
  const found = yield* askMember(appApi.getProfile());
  if (!found.ok || !parseMember(found.profileData).profile.logins.some(isAsked)) return answer;
  return { ...found, profileData: { ...Object(found.profileData), ...besides } };
}

/** Asks for what changes the member, and stores who he is now. */
export function* changeMember(
  asking: SagaGenerator<MemberAnswer>,
  success: (profileData: unknown) => Action,
  failure: (errorCode: number | null, isLost: boolean) => Action,
): SagaGenerator<MemberAnswer> {
  const asker = yield* select(readerHeld);
  const answer = yield* asking;
  const { profileData } = answer;
  const held = yield* select(readerHeld);
  const hasNewSignOn = held.sso !== null && held.sso !== asker.sso;
  if (held.member !== asker.member || hasNewSignOn) {
    // Who has signed in meanwhile stays who he is.
    yield* put(failure(null, false));
    return yield* cancelSelf();
  }
  if (!answer.ok || !profileData) {
    yield* put(failure(answer.errorCode, answer.isLost));
    return { ...answer, ok: false };
  }
  // Two accounts have become one, or another takes its place: nothing of the one before may mix with it.
  const { accountId } = parseMember(profileData).profile;
  const isAnother = held.member !== null && accountId !== null && accountId !== held.member;
  if (isAnother || parseNextSteps(profileData).isMerge) yield* leave('member');
  const { profile } = yield* select(({ session }) => session);
  // First: an app that is closed in between would let him stay when somebody else signs on.
  if (!profile) yield* put(joinSignOn(asker.sso));
  yield* put(success(profileData));
  yield* comeBack('member');
  return answer;
}

const readerHeld = (state: StoreState) => ({
  sso: getSignOnId(state.auth),
  member: memberIdSelector(state),
});

const codes = optional(list(number), []);
const parseMeta = fields({ code: optional(number, null), error_codes: codes });
const parseResponse = fields({ profile: unchecked, error_codes: codes });
const parseBody = fields({ meta: optional(parseMeta, parseMeta({})), response: unchecked });

function parseAnswer(answer: ApiResponse): MemberAnswer {
  const { meta, response } = optional(parseBody, parseBody({}))(answer.data);
  const { profile, error_codes } = optional(parseResponse, parseResponse({}))(response);
  const [refusal = null] = [...error_codes, ...meta.error_codes];
  // Sent again by the app, a code may be refused because it has counted.
  const hasCounted = refusal === AccountErrorCodes.CODE_WRONG_OR_USED && answer.isRetry === true;
  return {
    // The service also says "ok" and names what it has refused.
    ok: answer.ok && meta.code === 200 && !refusal,
    isLost: (isOutcomeUnknown(answer) && !refusal) || hasCounted,
    // A change of the profile is answered by the profile alone.
    profileData: profile ?? response,
    errorCode: hasCounted ? null : refusal,
    code: meta.code,
  };
}
