import { accountIdSlot } from '@/Analytics/accountIdSlot';
import { ScreenNames } from '@/Analytics/ScreenNames';
import { memberSlots } from '@/Backend/memberSlots';
import { type PlainTextKey, t } from '@/I18n/translator';
import type { Feature, ScreenOptions } from '@/Navigation/feature';
import type { BindParams } from '@/Navigation/RouteParams';
import { Auth, AuthActions } from './AuthRedux';
import { authWorkers } from './AuthSagas';
import { MyProfile } from './MyProfileRedux';
import { myProfileWorkers } from './MyProfileSagas';
import { Pua } from './PuaRedux';
import { puaWorkers } from './PuaSagas';
import { Session } from './SessionRedux';
import { sessionWorkers } from './SessionSagas';
import { accessTokenSelector, accountIdSelector } from './SessionSelectors';
import { hasMemberSession, renewSession } from './SessionUtils';

memberSlots.fill({
  isLoggedIn: (state) => hasMemberSession(state.session),
  userJwt: (state) => state.session.profile?.userJwt,
  accessToken: accessTokenSelector,
  authorization: (state) => state.auth.authorization,
  commentToken: (state) => state.vxProfile.profile?.tokens.comment ?? null,
  signOut: AuthActions.authLogout,
  renew: renewSession,
});

accountIdSlot.fill(accountIdSelector);

const bindOptions =
  (ownTitle: PlainTextKey) =>
  ({ title = t(ownTitle), customTransition }: Partial<BindParams>): ScreenOptions => ({
    title,
    animation: customTransition === 'SKIP' ? 'none' : 'default',
  });

export const account: Feature = {
  slices: [Auth, Session, MyProfile, Pua],
  workers: [...authWorkers, ...sessionWorkers, ...myProfileWorkers, ...puaWorkers],
  routes: {
    root: {
      Auth: {
        stack: {
          SSOLogin: {
            screenName: ScreenNames.SSO_LOGIN,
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
            options: ({ title }) => ({ title }),
          },
          LoginWithEmail: {
            options: bindOptions('bindEmailScreen'),
          },
          LoginWithEmailPassword: {
            options: () => ({ title: t('emailLogin') }),
          },
          LoginWithPhoneNumber: {
            options: bindOptions('bindPhoneNumber'),
          },
          NewMember: {
            screenName: ScreenNames.NEW_MEMBER,
            options: () => ({
              title: t('memberInfo'),
              // The account is there; only its name is missing.
              headerBackVisible: false,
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
      VerifyPhoneNumber: { options: ({ title }) => ({ title }) },
    },
  },
};
