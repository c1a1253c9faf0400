import { appApi } from '@/Backend/clients';
import { TokenActions } from '@/Backend/TokenRedux';
import { t } from '@/I18n/translator';
import { back, navigate } from '@/Navigation/actions';
import { call, delay, put, type SagaGenerator, select, take } from '@/Store/effects';
import { PuaActions } from '../Author/PuaRedux';
import {
  continueAfterSignIn,
  getSignInSheetRoute,
  isStillFocused,
  type RequestingScreen,
} from '../continueAfterSignIn';
import { syncAccountIdToPushAndAnalytics } from '../syncAccountIdToPushAndAnalytics';
import { callMemberApi } from './callMemberApi';
import { cancelOnMemberLogout } from './cancelOnMemberLogout';
import { parseStepsAfterSignIn } from './parseMember';
import { SessionActions } from './SessionRedux';
import { memberIdSelector } from './SessionSelectors';
import { generateAlias } from './SessionUtils';

const { generateTokensRequest, generateTokensSuccess, generateTokensFailure } = TokenActions;

/** Loads the member's tokens and data. Call this after every member sign-in and every verification. */
export function* postLoginSteps(profileData: unknown): SagaGenerator {
  yield* put(generateTokensRequest());
  yield* cancelOnMemberLogout(take(generateTokensSuccess, generateTokensFailure));
  const accountId = yield* select(memberIdSelector);
  if (accountId) yield* call(syncAccountIdToPushAndAnalytics, accountId);
  yield* put(SessionActions.memberSignedIn(parseStepsAfterSignIn(profileData).bookmarks));
  yield* put(PuaActions.getMyProfileRequest());
}

/** Closes the sign-in screens and runs their `successAction`. New members first enter a name. */
export function* redirectUser(
  fromScreen: RequestingScreen,
  profileData?: unknown,
  canNavigate: SagaGenerator<boolean> = select(isStillFocused(fromScreen)),
): SagaGenerator {
  const { isNewAccount } = parseStepsAfterSignIn(profileData);
  if (isNewAccount) yield* cancelOnMemberLogout(assignDefaultUsername());
  if (!(yield* canNavigate)) return;
  if (!isNewAccount) return yield* continueAfterSignIn(fromScreen.afterSignIn);
  // `NewMember` opens in the sign-in sheet. Close sign-in screens in the main stack first, otherwise they would stay
  // open.
  const { key } = fromScreen.afterSignIn;
  if (key && !(yield* select(getSignInSheetRoute))) yield* put(back(key));
  yield* put(navigate('NewMember', fromScreen.params));
}

/** Gives a new member a default name. Retries, because a new account may be unavailable for a few seconds. */
function* assignDefaultUsername(): SagaGenerator {
  for (let attempt = 0; attempt < 5; attempt++) {
    const first_name = generateAlias(t('userFirstName'), 1_000_000, 10_000_000);
    const { ok, profileData } = yield* callMemberApi(
      appApi.updateProfile({ first_name, last_name: '' }),
    );
    if (ok && profileData) {
      return yield* put(SessionActions.updateProfileSuccess(profileData));
    }
    yield* delay(3000);
  }
}
