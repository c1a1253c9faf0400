import type { Screens } from '@/Navigation/feature';
import { BindEmail } from './Email/BindEmail';
import { EmailPassword } from './Email/EmailPassword';
import { ResetPassword } from './Email/ResetPassword';
import { BoundAccounts } from './Login/BoundAccounts';
import { Login } from './Login/Login';
import { NewMember } from './NewMember';
import { BindPhoneNumber } from './Phone/BindPhoneNumber';
import { VerifyPhoneNumber } from './Phone/VerifyPhoneNumber';
import { EditDistrict } from './Profile/EditDistrict';
import { EditDob } from './Profile/EditDob';
import { EditGender } from './Profile/EditGender';
import { EditNickname } from './Profile/EditNickname';
import { ProfileScreen } from './Profile/ProfileScreen';
import { SSOLogin } from './SSOLogin';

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
