import { accountIdSlot } from '@/Analytics/accountIdSlot';
import { ScreenNames } from '@/Analytics/ScreenNames';
import { memberSlots } from '@/Backend/memberSlots';
import { type PlainTextKey, t } from '@/I18n/translator';
import type { Feature, ScreenOptions } from '@/Navigation/feature';
import type { BindParams } from '@/Navigation/RouteParams';
import { Auth, AuthActions } from './AuthRedux';
import { authWorkers } from './AuthSagas';
import { BindEmail } from './Email/BindEmail';
import { EmailPassword } from './Email/EmailPassword';
import { ResetPassword } from './Email/ResetPassword';
import { BoundAccounts } from './Login/BoundAccounts';
import { Login } from './Login/Login';
import { MyProfile } from './MyProfileRedux';
import { myProfileWorkers } from './MyProfileSagas';
import { NewMember } from './NewMember';
import { BindPhoneNumber } from './Phone/BindPhoneNumber';
import { VerifyPhoneNumber } from './Phone/VerifyPhoneNumber';
import { EditDistrict } from './Profile/EditDistrict';
import { EditDob } from './Profile/EditDob';
import { EditGender } from './Profile/EditGender';
import { EditNickname } from './Profile/EditNickname';
import { ProfileScreen } from './Profile/ProfileScreen';
import { Pua } from './PuaRedux';
import { puaWorkers } from './PuaSagas';
import { Session } from './SessionRedux';
import { sessionWorkers } from './SessionSagas';
import { accessTokenSelector, accountIdSelector } from './SessionSelectors';
import { hasMemberSession, renewSession } from './SessionUtils';
import { SSOLogin } from './SSOLogin';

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
            screen: () => SSOLogin,
            screenName: ScreenNames.SSO_LOGIN,
            options: ({ title = t('ssologinTitle'), hideHeader }) => ({
              title,
              headerShown: hideHeader !== true,
            }),
          },
          Login: {
            screen: () => Login,
            screenName: ScreenNames.LOGIN,
            options: ({ title = t('loginTitle') }) => ({ title }),
          },
          LoginVerifyPhoneNumber: {
            screen: () => VerifyPhoneNumber,
            options: ({ title }) => ({ title }),
          },
          LoginWithEmail: {
            screen: () => BindEmail,
            options: bindOptions('bindEmailScreen'),
          },
          LoginWithEmailPassword: {
            screen: () => EmailPassword,
            options: () => ({ title: t('emailLogin') }),
          },
          LoginWithPhoneNumber: {
            screen: () => BindPhoneNumber,
            options: bindOptions('bindPhoneNumber'),
          },
          NewMember: {
            screen: () => NewMember,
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
            screen: () => ResetPassword,
            options: () => ({ title: t('resetPassword') }),
          },
        },
      },
    },
    main: {
      BindEmail: {
        screen: () => BindEmail,
        options: bindOptions('bindEmailScreen'),
      },
      BindPhoneNumber: {
        screen: () => BindPhoneNumber,
        options: bindOptions('bindPhoneNumber'),
      },
      BoundAccounts: {
        screen: () => BoundAccounts,
        screenName: ScreenNames.BIND_ACCOUNTS,
        options: () => ({ title: t('boundAccounts') }),
      },
      EditDistrict: {
        screen: () => EditDistrict,
        screenName: ScreenNames.EDIT_DISTRICT,
        options: () => ({ title: t('editDistrictScreen') }),
      },
      EditDob: {
        screen: () => EditDob,
        screenName: ScreenNames.EDIT_DOB,
        options: () => ({ title: t('editDobScreen') }),
      },
      EditGender: {
        screen: () => EditGender,
        screenName: ScreenNames.EDIT_GENDER,
        options: () => ({ title: t('editGenderScreen') }),
      },
      EditNickname: {
        screen: () => EditNickname,
        screenName: ScreenNames.EDIT_NICKNAME,
        options: () => ({ title: t('editNicknameScreen') }),
      },
      EmailPassword: { screen: () => EmailPassword, options: () => ({ title: t('emailLogin') }) },
      Profile: {
        screen: () => ProfileScreen,
        screenName: ScreenNames.PROFILE,
        options: () => ({ title: t('profileScreen') }),
      },
      VerifyPhoneNumber: { screen: () => VerifyPhoneNumber, options: ({ title }) => ({ title }) },
    },
  },
};
