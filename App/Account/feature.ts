import { EmptyScreen } from '@/Components/EmptyScreen';
import type { Feature } from '@/Navigation/feature';

export const account: Feature = {
  slices: [],
  workers: [],
  routes: {
    root: {
      Auth: {
        stack: {
          SSOLogin: { screen: () => EmptyScreen },
          Login: { screen: () => EmptyScreen },
          LoginVerifyPhoneNumber: { screen: () => EmptyScreen },
          LoginWithEmail: { screen: () => EmptyScreen },
          LoginWithEmailPassword: { screen: () => EmptyScreen },
          LoginWithPhoneNumber: { screen: () => EmptyScreen },
          NewMember: { screen: () => EmptyScreen },
          ResetPassword: { screen: () => EmptyScreen },
        },
      },
    },
    main: {
      BindEmail: { screen: () => EmptyScreen },
      BindPhoneNumber: { screen: () => EmptyScreen },
      BoundAccounts: { screen: () => EmptyScreen },
      EditDistrict: { screen: () => EmptyScreen },
      EditDob: { screen: () => EmptyScreen },
      EditGender: { screen: () => EmptyScreen },
      EditNickname: { screen: () => EmptyScreen },
      EmailPassword: { screen: () => EmptyScreen },
      Profile: { screen: () => EmptyScreen },
      VerifyPhoneNumber: { screen: () => EmptyScreen },
    },
  },
};
