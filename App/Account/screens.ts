/*
 * Maps each route name of the account feature to its component. The keys have to match the routes
 * in `account`, since they are the only link between the two.
 */
import type { Screens } from '@/Navigation/feature';
import { BindEmail } from './Member/Email/BindEmail';
import { EmailPassword } from './Member/Email/EmailPassword';
import { ResetPassword } from './Member/Email/ResetPassword';
import { BoundAccounts } from './Member/Login/BoundAccounts';
import { Login } from './Member/Login/Login';
import { NewMember } from './Member/NewMember';
import { BindPhoneNumber } from './Member/Phone/BindPhoneNumber';
import { VerifyPhoneNumber } from './Member/Phone/VerifyPhoneNumber';
import { EditDistrict } from './Profile/EditDistrict';
import { EditDob } from './Profile/EditDob';
import { EditGender } from './Profile/EditGender';
import { EditNickname } from './Profile/EditNickname';
import { ProfileScreen } from './Profile/ProfileScreen';
import { SSOLogin } from './Sso/SSOLogin';

/**
 * Each value is a function that returns the component, not the component itself.
 */
export const accountScreens: Screens = {
  BindEmail: () => BindEmail,
  BindPhoneNumber: () => BindPhoneNumber,
  BoundAccounts: () => BoundAccounts,
  EditDistrict: () => EditDistrict,
  EditDob: () => EditDob,
  EditGender: () => EditGender,
  EditNickname: () => EditNickname,
  EmailPassword: () => EmailPassword,
  Login: () => Login,
  // The sign-in sheet reuses the screens for binding under names of its own: this one,
  // `LoginWithEmail`, `LoginWithEmailPassword` and `LoginWithPhoneNumber`. A change to such a
  // component therefore affects both routes.
  LoginVerifyPhoneNumber: () => VerifyPhoneNumber,
  LoginWithEmail: () => BindEmail,
  LoginWithEmailPassword: () => EmailPassword,
  LoginWithPhoneNumber: () => BindPhoneNumber,
  NewMember: () => NewMember,
  Profile: () => ProfileScreen,
  ResetPassword: () => ResetPassword,
  SSOLogin: () => SSOLogin,
  VerifyPhoneNumber: () => VerifyPhoneNumber,
};
