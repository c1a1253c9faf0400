/*
 * Plugs sign-in, member session and profile into the rest of the app. Importing the module fills
 * `accountSlot` and `accountIdSlot` as a side effect, so code that knows only the slots can read
 * tokens and end sessions. The functions in the slots take the store state or return actions, so
 * they hold no session data themselves. The exported `account` carries the slices, sagas and
 * routes. Its routes contain only titles and header options; the components are in
 * `accountScreens`, under the same route names.
 */
import { accountIdSlot } from '@/Analytics/accountIdSlot';
import { ScreenNames } from '@/Analytics/ScreenNames';
import { accountSlot, type SignInScope } from '@/Backend/accountSlot';
import { type PlainTextKey, t } from '@/I18n/translator';
import type { Feature, ScreenOptions } from '@/Navigation/feature';
import type { BindParams } from '@/Navigation/RouteParams';
import type { Action } from '@/Store/action';
import { Pua } from './Author/PuaRedux';
import { puaSagas } from './Author/PuaSagas';
import { getAccountIdOrToken } from './getAccountIdOrToken';
import { Session, SessionActions } from './Member/SessionRedux';
import { sessionSagas } from './Member/SessionSagas';
import { memberIdSelector } from './Member/SessionSelectors';
import { createTokenUpdateActions, hasMemberSession } from './Member/SessionUtils';
import { MyProfile } from './Profile/MyProfileRedux';
import { myProfileSagas } from './Profile/MyProfileSagas';
import { Auth, AuthActions } from './Sso/AuthRedux';
import { authSagas } from './Sso/AuthSagas';

/** The actions that end a session when a server has rejected its token. `text` is shown to the user. */
const endSignInActions: Record<SignInScope, (text?: string) => Action> = {
  sso: (text) => AuthActions.tokenRejected(['sso'], text),
  member: () => SessionActions.expireSession(),
  // One action names both sessions, so the text is handed over once and not with two separate
  // actions.
  both: (text) => AuthActions.tokenRejected(['sso', 'member'], text),
};

// Runs on import, so this module has to be loaded before other code relies on the slot.
accountSlot.fill({
  getAccountIdOrToken,
  // Goes by `hasMemberSession` and not by the profile: an expired member still has a profile but
  // is no member here.
  isMember: ({ session }) => hasMemberSession(session),
  userJwt: ({ session }) => session.profile?.userJwt,
  accessToken: ({ session }) => session.accessToken,
  authorization: ({ auth }) => auth.authorization,
  // A missing profile and a missing comment token both come out as null.
  commentToken: ({ vxProfile }) => vxProfile.profile?.tokens.comment ?? null,
  // Only builds the action; the caller has to dispatch it. `endSignIn('sso', 'x')` returns
  // `AuthActions.tokenRejected(['sso'], 'x')`.
  endSignIn: (scope, text) => endSignInActions[scope](text),
  updateTokens: createTokenUpdateActions,
});

// This is the ID of the member session, which can differ from the SSO account ID.
accountIdSlot.fill(memberIdSelector);

/**
 * `t` runs when the options are computed and only if the params have no title, so the default
 * isn't translated at import. With `customTransition: 'SKIP'` the screen appears without
 * animation.
 */
const bindOptions =
  (defaultTitle: PlainTextKey) =>
  ({ title = t(defaultTitle), customTransition }: Partial<BindParams>): ScreenOptions => ({
    title,
    animation: customTransition === 'SKIP' ? 'none' : 'default',
  });

export const account: Feature = {
  slices: [Auth, Session, MyProfile, Pua],
  sagas: [...authSagas, ...sessionSagas, ...myProfileSagas, ...puaSagas],
  routes: {
    root: {
      Auth: {
        stack: {
          SSOLogin: {
            screenName: ScreenNames.SSO_LOGIN,
            // The header is hidden only by an explicit `true`; without the param, `undefined !==
            // true` keeps it visible.
            options: ({ title = t('ssologinTitle'), hideHeader }) => ({
              title,
              headerShown: hideHeader !== true,
            }),
          },
          Login: {
            screenName: ScreenNames.LOGIN,
            options: ({ title = t('loginTitle') }) => ({ title }),
          },
          LoginVerifyPhoneNumber: {
            options: ({ title = t('phoneLogin') }) => ({ title }),
          },
          LoginWithEmail: {
            options: bindOptions('bindEmailScreen'),
          },
          LoginWithEmailPassword: {
            // Ignores the params, so a `title` passed to this route has no effect, unlike in
            // `LoginWithEmail`.
            options: () => ({ title: t('emailLogin') }),
          },
          LoginWithPhoneNumber: {
            options: bindOptions('bindPhoneNumber'),
          },
          NewMember: {
            options: () => ({
              title: t('memberInfo'),
              // No back button: the account already exists, only its name is missing.
              headerBackVisible: false,
              // Hiding the back button alone would still leave the swipe gesture as a way out.
              headerLeft: () => null,
              gestureEnabled: false,
            }),
          },
          ResetPassword: {
            options: () => ({ title: t('resetPassword') }),
          },
        },
      },
    },
    main: {
      BindEmail: {
        options: bindOptions('bindEmailScreen'),
      },
      BindPhoneNumber: {
        options: bindOptions('bindPhoneNumber'),
      },
      BoundAccounts: {
        screenName: ScreenNames.BIND_ACCOUNTS,
        options: () => ({ title: t('boundAccounts') }),
      },
      EditDistrict: {
        screenName: ScreenNames.EDIT_DISTRICT,
        options: () => ({ title: t('editDistrictScreen') }),
      },
      EditDob: {
        screenName: ScreenNames.EDIT_DOB,
        options: () => ({ title: t('editDobScreen') }),
      },
      EditGender: {
        screenName: ScreenNames.EDIT_GENDER,
        options: () => ({ title: t('editGenderScreen') }),
      },
      EditNickname: {
        screenName: ScreenNames.EDIT_NICKNAME,
        options: () => ({ title: t('editNicknameScreen') }),
      },
      EmailPassword: { options: () => ({ title: t('emailLogin') }) },
      Profile: {
        screenName: ScreenNames.PROFILE,
        options: () => ({ title: t('profileScreen') }),
      },
      VerifyPhoneNumber: { options: ({ title = t('bindPhoneNumber') }) => ({ title }) },
    },
  },
};
