import { appApi } from '@/Backend/clients';
import { type ApiResponse, isRequestOutcomeUnknown } from '@/Backend/http';
import { fields, list, number, optional, unchecked } from '@/Backend/parsers';
import type { Action } from '@/Store/action';
import { cancelCurrentSaga, put, type SagaGenerator, select } from '@/Store/effects';
import type { StoreState } from '@/Store/state';
import { endSessions } from '../endSessions';
import { getSsoAccountId } from '../Sso/AuthSelectors';
import { AccountErrorCodes } from './AccountErrorCodes';
import { cancelOnMemberLogout } from './cancelOnMemberLogout';
import { type Login, parseMember, parseStepsAfterSignIn } from './parseMember';
import { SessionActions } from './SessionRedux';
import { memberIdSelector } from './SessionSelectors';
import { hasMemberSession } from './SessionUtils';

const { updateSsoAccountId } = SessionActions;

export type MemberResponse = {
  ok: boolean;
  /** True if the server sent no usable response. The server may have processed the request anyway. */
  isOutcomeUnknown: boolean;
  /** The member, if the response contains one. */
  profileData: unknown;
  /** Why the server rejected the request, if it sent a reason. */
  errorCode: number | null;
  /** The status code in the response body. */
  code: number | null;
};

/** Calls the member API. Cancels the calling saga on sign-out, because the response would sign the member in again. */
export function* callMemberApi(
  request: SagaGenerator<ApiResponse>,
  ...cancelOn: readonly { readonly type: string }[]
): SagaGenerator<MemberResponse> {
  return parseMemberResponse(yield* cancelOnMemberLogout(request, ...cancelOn));
}

/** Binds a login to the member. If the request gets no response, checks whether the profile contains the login. */
export function* bindLoginToMember(
  bindRequest: SagaGenerator<MemberResponse>,
  isLoginToBind: (login: Login) => boolean,
  extraData: object = {},
): SagaGenerator<MemberResponse> {
  const response = yield* bindRequest;
  const isMember = yield* select(({ session }) => hasMemberSession(session));
  if (!response.isOutcomeUnknown || !isMember) return response;
  const current = yield* callMemberApi(appApi.getProfile());
  if (!current.ok || !parseMember(current.profileData).profile.logins.some(isLoginToBind))
    return response;
  return { ...current, profileData: { ...Object(current.profileData), ...extraData } };
}

/** Runs a request that signs in or changes a member, then stores the member from the response. */
export function* requestAndStoreMember(
  request: SagaGenerator<MemberResponse>,
  createSuccessAction: (profileData: unknown) => Action,
  createFailureAction: (errorCode: number | null, isOutcomeUnknown: boolean) => Action,
): SagaGenerator<MemberResponse> {
  const initial = yield* select(getSsoAndMemberIds);
  const response = yield* request;
  const { profileData } = response;
  const current = yield* select(getSsoAndMemberIds);
  const hasNewSsoAccount = current.sso !== null && current.sso !== initial.sso;
  if (current.member !== initial.member || hasNewSsoAccount) {
    // Another user has signed in during the request, so ignore the response.
    yield* put(createFailureAction(null, false));
    return yield* cancelCurrentSaga();
  }
  if (!response.ok || !profileData) {
    yield* put(createFailureAction(response.errorCode, response.isOutcomeUnknown));
    return { ...response, ok: false };
  }
  // Clear the data of the previous account if the response belongs to another account or to a merged one.
  const { accountId } = parseMember(profileData).profile;
  const isOtherMember =
    current.member !== null && accountId !== null && accountId !== current.member;
  if (isOtherMember || parseStepsAfterSignIn(profileData).isMerge) yield* endSessions('member');
  const { profile } = yield* select(({ session }) => session);
  // Store the SSO account ID, so that a later sign-in with another SSO account ends this member session.
  if (!profile) yield* put(updateSsoAccountId(initial.sso));
  yield* put(createSuccessAction(profileData));
  return response;
}

const getSsoAndMemberIds = (state: StoreState) => ({
  sso: getSsoAccountId(state.auth),
  member: memberIdSelector(state),
});

const codes = optional(list(number), []);
const parseMeta = fields({ code: optional(number, null), error_codes: codes });
const parseResponse = fields({ profile: unchecked, error_codes: codes });
const parseBody = fields({ meta: optional(parseMeta, parseMeta({})), response: unchecked });

function parseMemberResponse(apiResponse: ApiResponse): MemberResponse {
  const { meta, response } = optional(parseBody, parseBody({}))(apiResponse.data);
  const { profile, error_codes } = optional(parseResponse, parseResponse({}))(response);
  const [errorCode = null] = [...error_codes, ...meta.error_codes];
  // If the app has retried the request, the server may have accepted the code on the first attempt.
  const mayBeAccepted =
    errorCode === AccountErrorCodes.CODE_WRONG_OR_USED && apiResponse.isRetry === true;
  return {
    // Check the error code too, because the server can send it with status 200.
    ok: apiResponse.ok && meta.code === 200 && !errorCode,
    isOutcomeUnknown: (isRequestOutcomeUnknown(apiResponse) && !errorCode) || mayBeAccepted,
    // The response to a profile update is the profile itself. Other responses have a field `profile`.
    profileData: profile ?? response,
    errorCode: mayBeAccepted ? null : errorCode,
    code: meta.code,
  };
}
