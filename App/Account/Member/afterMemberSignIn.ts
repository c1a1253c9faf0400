import { appApi } from '@/Backend/clients';
import { TokenActions } from '@/Backend/TokenRedux';
import { t } from '@/I18n/translator';
import { back, navigate } from '@/Navigation/actions';
import { call, delay, put, type SagaGenerator, select, take } from '@/Store/effects';
import { PuaActions } from '../Author/PuaRedux';
import { type AskingScreen, endSignIn, isStillOn, openSignInSheet } from '../endSignIn';
import { tellAccountId } from '../tellAccountId';
import { askMember } from './askMember';
import { parseNextSteps } from './readMember';
import { SessionActions } from './SessionRedux';
import { memberIdSelector } from './SessionSelectors';
import { generateAlias } from './SessionUtils';
import { whileMemberStays } from './whileMemberStays';

const { generateTokensRequest, generateTokensSuccess, generateTokensFailure } = TokenActions;

/** What follows wherever a member has signed in or proved who he is. */
export function* postLoginSteps(profileData: unknown): SagaGenerator {
  yield* put(generateTokensRequest());
  yield* whileMemberStays(take(generateTokensSuccess, generateTokensFailure));
  const accountId = yield* select(memberIdSelector);
  if (accountId) yield* call(tellAccountId, accountId);
  yield* put(SessionActions.memberArrived(parseNextSteps(profileData).bookmarks));
  yield* put(PuaActions.getMyProfileRequest());
}

/** Brings who has signed in back to what he wanted; who is new first says what to call him. */
export function* redirectUser(
  screen: AskingScreen,
  profileData?: unknown,
  isThere: SagaGenerator<boolean> = select(isStillOn(screen)),
): SagaGenerator {
  const { isNewAccount } = parseNextSteps(profileData);
  if (isNewAccount) yield* whileMemberStays(giveName());
  if (!(yield* isThere)) return;
  if (!isNewAccount) return yield* endSignIn(screen.end);
  // The name is asked for on the sheet. What signed him in without one would wait below it for ever.
  const { key } = screen.end;
  if (key && !(yield* select(openSignInSheet))) yield* put(back(key));
  yield* put(navigate('NewMember', screen.params));
}

/** The service may be slow to know a new account. Without a name the next screen asks for one all the same. */
function* giveName(): SagaGenerator {
  for (let tries = 0; tries < 5; tries++) {
    const first_name = generateAlias(t('userFirstName'), 1_000_000, 10_000_000);
    const answer = yield* askMember(appApi.updateProfile({ first_name, last_name: '' }));
    if (answer.ok && answer.profileData) {
      return yield* put(SessionActions.updateProfileSuccess(answer.profileData));
    }
    yield* delay(3000);
  }
}
