import { t } from '@/I18n/translator';
import type { Feature } from '@/Navigation/feature';
import { AccountIdToken } from './AccountIdTokenRedux';

export const wallet: Feature = {
  slices: [AccountIdToken],
  routes: {
    main: {
      CouponV2: {
        options: ({ headerTitle, hideHeader }) => ({
          title: headerTitle,
          headerShown: hideHeader !== true,
        }),
      },
      WalletV2: {
        stack: {
          WalletHomeWebView: {
            options: () => ({ title: t('myWallet'), headerTitleAlign: 'center' }),
          },
        },
      },
    },
  },
};
