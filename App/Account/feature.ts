import { accountIdSlot } from '@/Analytics/accountIdSlot';
import { ScreenNames } from '@/Analytics/ScreenNames';
import { memberSlots, type Refusal } from '@/Backend/memberSlots';
import { type PlainTextKey, t } from '@/I18n/translator';
import type { Feature, ScreenOptions } from '@/Navigation/feature';
import type { BindParams } from '@/Navigation/RouteParams';
import type { Action } from '@/Store/action';
import { Pua } from './Author/PuaRedux';
import { puaWorkers } from './Author/PuaSagas';
import { holderOf } from './holderOf';
import { Leaving } from './LeavingRedux';
import { leavingWorkers } from './leave';
import { Session, SessionActions } from './Member/SessionRedux';
import { sessionWorkers } from './Member/SessionSagas';
import { memberIdSelector } from './Member/SessionSelectors';
import { hasMemberSession, renewSession } from './Member/SessionUtils';
import { MyProfile } from './Profile/MyProfileRedux';
import { myProfileWorkers } from './Profile/MyProfileSagas';
import { Auth, AuthActions } from './SignOn/AuthRedux';
import { authWorkers } from './SignOn/AuthSagas';

const refusals: Record<Refusal, (text?: string) => Action> = {
  signOn: (text) => AuthActions.refuseReader(['signOn'], text),
  member: () => SessionActions.runOut(),
  both: (text) => AuthActions.refuseReader(['signOn', 'member'], text),
};

memberSlots.fill({
  holderOf,
  isMember: ({ session }) => hasMemberSession(session),
  userJwt: ({ session }) => session.profile?.userJwt,
  accessToken: ({ session }) => session.accessToken,
  authorization: ({ auth }) => auth.authorization,
  commentToken: ({ vxProfile }) => vxProfile.profile?.tokens.comment ?? null,
  refused: (refusal, text) => refusals[refusal](text),
  renew: renewSession,
});

accountIdSlot.fill(memberIdSelector);

const bindOptions =
  (ownTitle: PlainTextKey) =>
  ({ title = t(ownTitle), customTransition }: Partial<BindParams>): ScreenOptions => ({
    title,
    animation: customTransition === 'SKIP' ? 'none' : 'default',
  });

export const account: Feature = {
  slices: [Leaving, Auth, Session, MyProfile, Pua],
  workers: [
    ...leavingWorkers,
    ...authWorkers,
    ...sessionWorkers,
    ...myProfileWorkers,
    ...puaWorkers,
  ],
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
            options: ({ title = t('phoneLogin') }) => ({ title }),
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
      VerifyPhoneNumber: { options: ({ title = t('bindPhoneNumber') }) => ({ title }) },
    },
  },
};
