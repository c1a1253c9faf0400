import { accountIdSlot } from '@/Analytics/accountIdSlot';
import { ScreenNames } from '@/Analytics/ScreenNames';
import { memberSlots } from '@/Backend/memberSlots';
import { EmptyScreen } from '@/Components/EmptyScreen';
import { t } from '@/I18n/translator';
import type { Feature } from '@/Navigation/feature';
import { Auth, AuthActions } from './AuthRedux';
import { authWorkers } from './AuthSagas';
import { MyProfile } from './MyProfileRedux';
import { myProfileWorkers } from './MyProfileSagas';
import { NewMember } from './NewMember';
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
            screen: () => EmptyScreen,
            screenName: ScreenNames.LOGIN,
            options: ({ title = t('loginTitle') }) => ({ title }),
          },
          LoginVerifyPhoneNumber: {
            screen: () => EmptyScreen,
            options: ({ title }) => ({ title }),
          },
          LoginWithEmail: {
            screen: () => EmptyScreen,
            options: ({ title = t('bindEmailScreen') }) => ({ title }),
          },
          LoginWithEmailPassword: {
            screen: () => EmptyScreen,
            options: () => ({ title: t('emailLogin') }),
          },
          LoginWithPhoneNumber: {
            screen: () => EmptyScreen,
            options: ({ title = t('bindPhoneNumber') }) => ({ title }),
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
            screen: () => EmptyScreen,
            options: () => ({ title: t('resetPassword') }),
          },
        },
      },
    },
    main: {
      BindEmail: {
        screen: () => EmptyScreen,
        options: ({ title = t('bindEmailScreen') }) => ({ title }),
      },
      BindPhoneNumber: {
        screen: () => EmptyScreen,
        options: ({ title = t('bindPhoneNumber') }) => ({ title }),
      },
      BoundAccounts: {
        screen: () => EmptyScreen,
        screenName: ScreenNames.BIND_ACCOUNTS,
        options: () => ({ title: t('boundAccounts') }),
      },
      EditDistrict: {
        screen: () => EmptyScreen,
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
      EmailPassword: { screen: () => EmptyScreen, options: () => ({ title: t('emailLogin') }) },
      Profile: {
        screen: () => ProfileScreen,
        screenName: ScreenNames.PROFILE,
        options: () => ({ title: t('profileScreen') }),
      },
      VerifyPhoneNumber: { screen: () => EmptyScreen, options: ({ title }) => ({ title }) },
    },
  },
};
